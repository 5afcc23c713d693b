using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>Kills the game around a payment in a battle, and resumes the battle from the title.</summary>
public sealed class InterruptedBattleTests : IDisposable
{
    private readonly TestGame _test = StartAt.Title("two-worlds");

    private static DefenseLineUnit Ship => DefenseLineUnit.Instance!;

    public void Dispose() => _test.Dispose();

    [Fact]
    public void A_battle_is_saved_before_the_server_charges_for_it()
    {
        bool? isSaved = null;
        _test.Server.Faults.DropReplyAfterApplying("/battles/start.mpac");
        _test.Server.Faults.Struck += _ => isSaved = BattleData.Instance.Exists();
        Challenge();
        _test.RunUntil(() => isSaved is not null);
        Assert.True(isSaved);
        Resume();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_resumes_after_a_paid_continue_with_a_full_ship(bool isReplyLost)
    {
        Challenge();
        _test.RunUntil(() => LoadingPopupController.IsWaitingTap && Netplay.Client.Room is not null);
        _test.Run(1);
        _test.Tap("_blind");
        _test.RunUntil(() => Battle.HasInstance && Battle.Instance.IsPlay);

        // The wave began with a damaged ship and without money.
        Battle.Instance.Energy.isStarted = false;
        Battle.Instance.Energy.SetMoney(1, immediately: true);
        Ship.IncreaseLife(-Ship.Life / 2);
        BattleData.Instance.Save(isUpdatingBattleDataBeforeSaving: true);
        Ship.IncreaseLife(-Ship.Life);
        _test.RunUntil(() => _test.Shows("コンティニュー") && _test.Game.Events.IsOn);
        _test.Run(0.5);
        if (isReplyLost)
            _test.Server.Faults.DropReplyAfterApplying("/battles/continue.mpac");
        var coins = _test.Server.Players.Single().User.PricedCoin;
        _test.Tap("_continueBtn");
        _test.Run(0.2);
        Assert.Equal(coins - 5, _test.Server.Players.Single().User.PricedCoin);

        Resume();
        Assert.Equal((1, Ship.Status!.initialMoney + 1), (Ship.LifeRate, Battle.Instance.Energy.Money));
    }

    private void Challenge() => _test.Game.Routines.Start(BattleController.Challenge(new BattleParameter
    {
        questParameter = new NormalQuestParameter { Chapter = GameData.Instance.Chapters.Find(1) },
        sharedProperty = new() { ship = GameData.Instance.Ships.Current, parties = new() { [0] = GameData.Instance.Parties.Deck.Current } },
    }));

    private void Resume()
    {
        _test.Restart();
        _test.RunUntil(() => _test.Shows("バトル再開") && _test.Game.Events.IsOn);
        _test.Tap("YesBtn");
        _test.RunUntil(() => Battle.HasInstance && Battle.Instance.IsPlay);
        _test.Step();
    }
}
