using System.Text.Json;
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>Client and server each work out the rewards of a win. They must agree for every chapter of the game.</summary>
public sealed class RewardAgreementTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty(date: new DateTime(2026, 4, 20, 12, 0, 0), player: "twenty-units");
    private readonly Random _random = new(1);
    private readonly List<Present> _presents = [];

    private static GameData Data => GameData.Instance;

    /// <summary>The week from April 20 has every quest and every campaign.</summary>
    [Fact]
    public void Winning_every_chapter_for_a_week_gives_the_same_rewards_on_both_sides()
    {
        _game.Server.Give(Server.ResourceType.PricedCoin, 0, 1000);
        foreach (var key in Enum.GetValues<SpecialQuestItem.Type>())
            _game.Server.Give(Server.ResourceType.SpecialQuestItem, (int)key, 7);
        for (var day = 0; day < 7; day++)
        {
            _game.SkipTo(_game.Game.Time.Date.AddDays(day == 0 ? 0 : 1));
            Synchronize();
            Data.Quests.AddStartingChaptersInNewQuest(() => { });
            _presents.Clear();
            _presents.AddRange(Data.Presents.GetPresents);

            var won = new HashSet<int>();
            while (Data.Chapters.Find(chapter => !won.Contains(chapter.Id) && IsOpen(chapter.Form!)) is { } next && won.Add(next.Id))
                Win(next);

            var calculated = Describe(_presents);
            Synchronize();
            Assert.Equal(calculated, Describe(Data.Presents.GetPresents));
        }
        Assert.DoesNotContain(Asset.LoadAll<ChapterForm>(), form => form is not Chapters.Tutorial && !form.IsComplete());
    }

    public void Dispose() => _game.Dispose();

    private static bool IsOpen(ChapterForm form) =>
        form.World!.InDuration(ServerTime.Now) && (form is not Chapters.Advent || AdventScheduleHelper.isEnabled(form.Quest!.id));

    private static string[] Describe(IEnumerable<Present> presents) =>
    [
        $"{Data.Player.NormalCoin} coins, {Data.Player.PricedCoin} diamonds, rank {Data.Player.Rank.Value}",
        .. Data.Chapters.Belongings.OrderBy(chapter => chapter.Id).Concat<Belongings.IParameterable>(Data.Ships.Belongings)
            .Concat(Data.Slates.Belongings).Concat(Data.EvolutiveItems.Belongings).Concat(Data.CustomizeItems.Belongings).Concat(presents)
            .Select(owned => JsonSerializer.Serialize(owned.CreateParameter())),
        .. Data.TreasurePowers.Belongings.Select(power => $"power {power.Id}: {power.PowerRate}"),
        .. Data.GetHasSpecialQuestItems().Select(keys => keys.ToString()),
    ];

    private void Win(Chapter chapter)
    {
        var form = chapter.Form!;
        if (Data.Player.Stamina.Value < form.ConsumeAp)
            Data.HealApWithPricedCoin();
        chapter.Challenge();
        chapter.ChallengeInfo?.LastBossLevel = ((Chapters.Challenge)form).LevelCeil;
        Send(new StartRequest(chapter, Data.Player.ShipId, isMaster: true, isRestore: false, form.ConsumeAp));
        Data.Player.Stamina.Value -= form.ConsumeAp;
        Data.SpendItem(form.ConsumableItemType, form.ConsumableItemId, form.ConsumableItemCount);

        var status = new DefenseLineStatus();
        status.Initialize(Data.Ships.Current!, chapter);
        status.IncreaseSlatePieceRate(2);
        var time = form.gradeClearTimes[0] * (0.1f + 0.7f * _random.NextSingle());
        Data.BattleReward.Gain(chapter, time, status, new BattleParameter(), playerIndex: 0);
        _presents.AddRange(Data.BattleReward.GetObjects<Present>(RewardType.Present));
        Send(new ResultRequest(Data.BattleReward, chapter, friend: null, BattleMode.Single));
    }

    private void Send(Nets.Request request)
    {
        var isAccepted = false;
        Net.Instance.AddRequest(request, _ => isAccepted = true).Request(Net.RequestingLevel.MustWithoutLoading, LoadingType.None);
        _game.RunUntil(() => isAccepted);
    }

    private void Synchronize()
    {
        AppNet.Synchronize();
        Send(new Users.PingRequest());
    }
}
