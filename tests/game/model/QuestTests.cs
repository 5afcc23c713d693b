using Orvane.Stages;

namespace Orvane.Tests;

public sealed class QuestTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Fact]
    public void A_stage_is_complete_at_any_difficulty_unless_a_target_is_given()
    {
        var stage = (NormalStage)Asset.Load<StageForm>(111)!;
        Clear(1001);
        Assert.True(stage.IsComplete());
        Assert.True(stage.IsComplete(Asset.Load<ChapterForm>(1001)));
        Assert.False(stage.IsComplete(Asset.Load<ChapterForm>(1)));
        Assert.Equal(3 / 9f, stage.CalculateClearRate());
    }

    [Fact]
    public void A_quest_is_complete_with_its_first_world_and_a_world_with_all_of_its_stages()
    {
        var (quest, world) = (QuestForm.Find(QuestType.Normal)!, (World)Asset.Load<StageForm>(1)!);
        for (var id = 1; id < 15; id++)
            Clear(id);
        Assert.False(world.IsComplete());
        Assert.False(quest.IsComplete());
        Clear(15);
        Assert.True(world.IsComplete());
        Assert.True(quest.IsComplete());
        Assert.True(world.LastStage!.IsComplete(Asset.Load<ChapterForm>(1)));
        Assert.False(world.LastStage!.IsComplete(Asset.Load<ChapterForm>(1001)));
        Assert.Equal(1 / 3f, world.LastStage!.CalculateClearRate());
    }

    [Fact]
    public void The_next_chapter_has_the_same_difficulty()
    {
        Assert.Equal([2, 1002, 2002], new[] { 1, 1001, 2001 }.Select(id => Asset.Load<ChapterForm>(id)!.Next!.id));
        Assert.Equal([false, true], new[] { 4, 5 }.Select(id => Asset.Load<ChapterForm>(id)!.IsBoss));
        Assert.Equal("ステージ1 はじめの一歩の前のあくび", Asset.Load<ChapterForm>(1)!.Title);
    }

    [Fact]
    public void Rewards_missing_from_a_chapter_are_inherited_from_its_ancestors()
    {
        var (easy, hard) = (Asset.Load<ChapterForm>(1)!, Asset.Load<ChapterForm>(2001)!);
        Assert.Equal([1], ChapterReward.FindChapterReward(RewardType.Treasure, easy).Treasures.Select(treasure => treasure.id));
        Assert.Equal([1], ChapterReward.FindChapterReward(RewardType.SlatePiece, easy).SlatePieces.Select(piece => piece.id));
        Assert.Equal([55], ChapterReward.FindChapterReward(RewardType.SlatePiece, hard).SlatePieces.Select(piece => piece.id));
        Assert.Equal(3, ChapterReward.FindChapterReward(RewardType.EvolutiveItem, hard).EvolutiveItems.Length);
        Assert.Equal(2, ChapterReward.GetComplatedCoin(RewardType.GoldCompletedCoin, easy));
        Assert.Same(easy.ChapterReward, ChapterReward.FindChapterReward(RewardType.GoldCompletedCoin, easy));
        Assert.True(ChapterReward.Contains(RewardType.Ship, easy));
        Assert.False(ChapterReward.Contains(RewardType.SpecialQuestItem, easy));
    }

    [Fact]
    public void The_first_clear_of_a_stage_is_detected_while_other_difficulties_are_locked()
    {
        Clear(1);
        Assert.True(Asset.Load<ChapterForm>(1)!.IsCompletePrevious);
        Clear(1001);
        Assert.False(Asset.Load<ChapterForm>(1001)!.IsCompletePrevious);
    }

    [Fact]
    public void An_empty_area_is_incomplete_and_has_a_clear_rate_of_zero()
    {
        using var game = TestGame.With(TestContent.Of(
            ("records/StageForm.1.json", """{ "id": 1, "kind": "World", "_stages": [11] }"""),
            ("records/StageForm.11.json", """{ "id": 11, "kind": "NormalArea", "_areaId": 4, "_parentStage": 1 }""")));
        var area = (Area)Asset.Load<StageForm>(11)!;
        Assert.Equal((0, 1, false, false), (area.CalculateClearRate(), area.AreaSelectBgNo, area.IsComplete(), area.World!.IsComplete()));
    }

    [Theory]
    [InlineData(0, 150)]
    [InlineData(100, 150)]
    [InlineData(150, 200)]
    [InlineData(199, 200)]
    public void A_repeating_reward_reports_its_next_threshold(int points, int next)
    {
        using var game = TestGame.With(TestContent.Of(("records/StageForm.1.json",
            """{ "id": 1, "kind": "ChallengeArea", "RepeatRewards": [{ "beginPoint": 100, "perPoint": 50 }] }""")));
        Assert.Equal(next, ((ChallengeArea)Asset.Load<StageForm>(1)!).RepeatRewards[0].GetNextPoint(points));
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(6, 2)]
    [InlineData(15, 3)]
    [InlineData(16, 4)]
    [InlineData(40, 4)]
    public void The_running_quest_background_changes_every_five_levels(int level, int scenery)
    {
        using var game =
            TestGame.With(TestContent.Of(("records/StageForm.1.json", $$"""{ "id": 1, "kind": "RunningArea", "_lv": {{level}} }""")));
        Assert.Equal(scenery, ((Area)Asset.Load<StageForm>(1)!).AreaSelectBgNo);
    }

    private static void Clear(int id) => GameData.Instance.Chapters.Add(id).Complete(10);

    public void Dispose() => _game.Dispose();
}
