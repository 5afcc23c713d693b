namespace Orvane.Tests;

public sealed class PresentTests
{
    [Theory]
    [InlineData(ResourceType.GachaTicket, 1, 0, 999, true)]
    [InlineData(ResourceType.GachaTicket, 1, 0, 1000, false)]
    [InlineData(ResourceType.GachaTicket, 1, 999, 1, false)]
    [InlineData(ResourceType.LimitOver, 2, 998, 1, true)]
    [InlineData(ResourceType.SpecialQuestItem, 1, 998, 2, false)]
    [InlineData(ResourceType.ApHealItem, 2, 998, 2, false)]
    [InlineData(ResourceType.EvolutiveItem, 1, 990, 10, false)]
    [InlineData(ResourceType.CustomizeItem, 11, 990, 10, false)]
    [InlineData(ResourceType.Medal, 0, 9_999_990, 9, true)]
    [InlineData(ResourceType.Medal, 0, 9_999_990, 10, false)]
    [InlineData(ResourceType.PricedCoin, 0, 9_999_990, 10, false)]
    [InlineData(ResourceType.DuvereCoin, 0, 9_999_990, 10, false)]
    [InlineData(ResourceType.Ship, 1, 1, 1, true)]
    [InlineData(ResourceType.TreasurePower, 1, 0, 1, false)]
    public void A_present_is_receivable_only_if_all_of_it_fits(ResourceType type, int id, int held, int amount, bool expected)
    {
        using var test = TestGame.Empty();
        var box = GameData.Instance.Presents;
        box.Add("held", new Present { formType = type, formId = id, amount = held });
        box.ReceivePresent("held", sendRequest: false);
        Assert.Equal(expected, new Present { formType = type, formId = id, amount = amount }.Receivable);
        Assert.Equal(1, box.Count);
    }

    [Fact]
    public void A_present_that_no_longer_fits_after_the_earlier_ones_stays_in_both_boxes()
    {
        using var test = StartAt.Home("presents");
        IReadOnlyList<Present>? received = null;
        GameData.Instance.Presents.MultiReceivePresent(["3", "unknown", "4", "12", "12"], presents => received = presents);
        test.RunUntil(() => received is not null);

        var server = Assert.Single(test.Server.Players);
        Assert.Equal(["3", "12"], received!.Select(present => present.presentId));
        Assert.Equal((9_999_600, 10), (GameData.Instance.Player.NormalCoin, GameData.Instance.Player.Medal));
        Assert.Equal((9_999_600, 10), (server.User.NormalCoin, server.User.Medal));
        Assert.NotNull(GameData.Instance.Presents.GetPresent("4"));
        Assert.Equal(server.Presents.Select(present => present.PresentId), GameData.Instance.Presents.GetPresents.Select(p => p.presentId));
    }

    [Fact]
    public void A_double_tap_and_a_lost_connection_give_the_present_once()
    {
        using var test = OpenBox();
        test.Server.Faults.Disconnect(times: 99);
        var row = test.Hand.Find("Row0").Rectangle!.ToScreen(default);
        for (var i = 0; i < 2; i++)
        {
            test.Game.Input.Down(0, row);
            test.Game.Input.Up(0, row);
        }
        test.RunUntil(() => test.Shows("通信に失敗しました") && test.Game.Events.IsOn);
        Assert.Equal(12, GameData.Instance.Presents.Count);

        test.Server.Faults.Clear();
        test.Tap("YesBtn");
        test.RunUntil(() => test.Shows("プレゼントを受け取りました。"));
        Assert.Equal((400, 11), (GameData.Instance.Player.PricedCoin, GameData.Instance.Presents.Count));
        Assert.Equal(400, test.Server.Players[0].User.PricedCoin);
    }

    /// <summary>The cat's grade-up count before the receipt, or -1 if the player does not own it.</summary>
    [Theory]
    [InlineData(-1, 1, false, false)]
    [InlineData(-1, 2, true, false)]
    [InlineData(9, 1, true, false)]
    [InlineData(9, 2, true, true)]
    [InlineData(10, 1, false, true)]
    public void The_result_mentions_grade_ups_and_surplus_cats(int before, int amount, bool hasGradeUp, bool hasGradeUpOver)
    {
        using var test = OpenBox(() =>
        {
            if (before >= 0)
                GameData.Instance.Parties.Add(new Party(2) { gradeUpCount = before });
            GameData.Instance.Presents.Set([GameData.Instance.Presents.GetPresent("5")]);
            GameData.Instance.Presents[0].amount = amount;
        });
        test.Tap("Row0");
        test.RunUntil(() => test.Shows("プレゼントを受け取りました。"));
        Assert.Equal((hasGradeUp, hasGradeUpOver), (test.Shows("レベルの上限が上がった"), test.Shows("もう限界")));
    }

    [Fact]
    public void What_fits_is_listed_before_newer_presents_that_do_not()
    {
        using var test = OpenBox(() => GameData.Instance.Presents.Set(
        [
            .. Enumerable.Range(2, 12).Select(age => Create(-age, ResourceType.NormalCoin, amount: 9999)),
            Create(-20, ResourceType.PricedCoin, amount: 5),
            Create(-15, ResourceType.PricedCoin, amount: 6),
        ]));
        Assert.Equal(["6ダイヤ", "5ダイヤ"], new[] { 0, 1 }.Select(row => test.Hand.Find($"Row{row}/displayName").Get<Text>()!.Content));
        Assert.Equal(2, GameData.Instance.Presents.ReceivableCount);

        static Present Create(int days, ResourceType type, int amount) =>
            new() { presentId = $"{days}", formType = type, amount = amount, createdTime = ServerTime.Now.AddDays(days) };
    }

    /// <summary>Client and server decide separately what a surplus cat becomes. The wool in the same batch is received first.</summary>
    [Theory]
    [InlineData(997, 1, 0)]
    [InlineData(998, 0, 150)]
    [InlineData(999, 1, 150)]
    public void A_surplus_cat_becomes_coins_when_no_more_wool_fits(int wool, int presentsLeft, int coins)
    {
        var now = new DateTime(2026, 4, 20, 9, 0, 0);
        using var test = TestGame.Empty(player: "presents", date: now);
        var server = test.Server.Players[0];
        server.User.NormalCoin = 0;
        server.AddItem(Server.ItemType.LimitOver, 1, wool);
        server.OwnedUnit(1).GradeUpCount = 10;
        server.Presents.Clear();
        server.AddPresent(Server.ResourceType.Party, 1, 1, "", now).PresentId = "1";
        server.AddPresent(Server.ResourceType.LimitOver, 1, 1, "", now).PresentId = "2";
        test.Server.Change(server);
        Wait(() => AppNet.Synchronize());

        Wait(() => GameData.Instance.Presents.MultiReceivePresent(["1", "2"], _ => { }));
        server = test.Server.Players[0];
        Assert.Equal((coins, coins), (server.User.NormalCoin, GameData.Instance.Player.NormalCoin));
        Assert.Equal((presentsLeft, presentsLeft), (server.Presents.Count, GameData.Instance.Presents.Count));

        void Wait(Action send)
        {
            send();
            test.RunUntil(() => !Net.Instance.IsRequesting);
        }
    }

    private static TestGame OpenBox(Action? prepare = null)
    {
        var test = StartAt.Home("presents");
        prepare?.Invoke();
        test.Tap("PresentBtn");
        test.Run(1);
        return test;
    }
}
