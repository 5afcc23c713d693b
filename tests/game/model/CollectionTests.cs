namespace Orvane.Tests;

/// <summary>Slates, treasures and other players.</summary>
public sealed class CollectionTests : IDisposable
{
    private readonly TestGame _game = TestGame.Empty();

    [Fact]
    public void Nine_distinct_pieces_complete_a_slate()
    {
        var slates = GameData.Instance.Slates;
        var pieces = Asset.Load<SlateForm>(6)!.SlatePieces.OfType<SlatePieceForm>().ToArray();
        foreach (var piece in pieces[..8])
            slates.Add(piece);
        slates.Add(pieces[0]);
        Assert.False(slates.Find(6)!.isCompleted());
        Assert.False(slates.ExistAll(pieces));
        slates.Add(pieces[8]);
        Assert.True(slates.Find(6)!.isCompleted());
        Assert.True(slates.ExistAll(pieces));
        Assert.Equal("一番星の歌[3]", pieces[2].DisplayName);
        Assert.Equal((1, 28), (pieces[0].Area!.World!.id, slates.Find(6)!.Form!.Party!.id));
    }

    /// <summary>The rarities of three treasures (-1 for not owned) and the expected power rate.</summary>
    [Theory]
    [InlineData(3, -1, -1, 0.3f)]
    [InlineData(1, 1, 1, 0.4f)]
    [InlineData(3, 3, 3, 1)]
    [InlineData(3, 3, 0, 0.6f)]
    public void The_power_rate_follows_the_treasure_rarities(int first, int second, int third, float rate)
    {
        var powers = GameData.Instance.TreasurePowers;
        foreach (var (index, rarity) in new[] { first, second, third }.Index().Where(treasure => treasure.Item >= 0))
        {
            powers.AddTreasure(new Treasure(index + 1, rarity));
            // The cached rate must not outlast the next treasure.
            powers.CalculateEffects();
        }
        var power = Assert.Single(powers.CalculateValids());
        Assert.Equal(rate, power.PowerRate, 5);
        powers.AddTreasure(new Treasure(1, TreasureRarityType.Bronze));
        Assert.Equal(first, (int)powers.FindTreasure(Asset.Load<TreasureForm>(1)!)!.Rarity);
        Assert.Equal(first == 3, powers.IsComplete(Asset.Load<TreasureForm>(1)!));
    }

    [Fact]
    public void A_treasure_upgrade_follows_the_drop_rates()
    {
        var treasure = new Treasure(1, TreasureRarityType.Silver);
        Assert.Equal(0, treasure.Choice(new DefenseLineStatus { treasureRates = [[], [], [0, 0, 0]] }));
        Assert.Equal(3, treasure.Choice(new DefenseLineStatus { treasureRates = [[], [], [0, 0, 1]] }));
        Assert.Equal(0, treasure.Choice(new DefenseLineStatus()));
    }

    [Fact]
    public void Helpers_are_deduplicated_sorted_and_pay_coins_once_a_day()
    {
        var (never, yesterday, today) = (Friend("a", default), Friend("b", ServerTime.Now.AddDays(-1)), Friend("c", ServerTime.Now));
        never.helpedAt = UnixTime.FromUnixTime(0);
        yesterday.followable = true;
        var friends = GameData.Instance.Helpers;
        friends.Set([yesterday, today, never, Friend("b", default)]);
        Assert.Equal([yesterday, today, never], friends.GetFriends);
        Assert.Same(friends.GetFriends, friends.GetFriends);
        Assert.Equal([never], friends.GetFriendsWithoutHelped());
        Assert.Same(yesterday, FriendsBase.FollowingFirstSort(friends.GetFriends)[^1]);
        Assert.Equal((true, false), (yesterday.Rewardable, today.Rewardable));
        Assert.Equal((10, 20), (yesterday.CalcurateGainCoin, today.CalcurateGainCoin));

        static Friend Friend(string id, DateTime helped) => new() { id = id, helpedAt = helped };
    }

    public void Dispose() => _game.Dispose();
}
