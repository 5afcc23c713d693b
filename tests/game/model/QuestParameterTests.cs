namespace Orvane.Tests;

public sealed class QuestParameterTests
{
    [Fact]
    public void Setting_the_chapter_updates_the_area_world_and_quest()
    {
        using var game = TestGame.Empty();
        var parameter = QuestParameterFactory.Create(QuestType.Normal)!;
        parameter.Chapter = new Chapter(16);
        Assert.Equal((21, 2, 1), (parameter.area!.id, parameter.world!.id, parameter.quest!.id));
        Assert.Equal("Normal16", parameter.Lobby.Name);
        parameter.Chapter = new Chapter(1);
        Assert.Equal("Normal1", parameter.Lobby.Name);
        Assert.Null(QuestParameterFactory.Create((QuestType)7));
        Assert.Null(new ChallengeQuestParameter().quest);

        var others = new OthersQuestParameter { world = parameter.world, Chapter = new Chapter(9001) };
        Assert.Equal((91, 1, 9), (others.area!.id, others.world!.id, others.quest!.id));
    }

    [Fact]
    public void A_key_quest_item_is_not_spent_while_its_world_is_locked()
    {
        using var game = TestGame.Start();
        var data = GameData.Instance;
        data.AddSpecialQuestItem(SpecialQuestItem.Type.NormalCoinGold, 1);
        game.Run(1);
        Extend.Load(SpecialQuestItem.Type.NormalCoinGold)!.Use();
        game.RunUntil(() => game.Shows("まだ、あける所がありません。"));
        Assert.Equal(1, data.GetSpecialQuestItemCount(SpecialQuestItem.Type.NormalCoinGold));
    }
}
