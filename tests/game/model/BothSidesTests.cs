/*
 * Plays a random run of player actions against the test server and checks that a fresh
 * synchronization changes nothing the player holds. Give queues the starting resources and the
 * first Synchronize brings them into GameData. Act then changes the model and sends the matching
 * request, with Run letting time pass after each action. Describe turns the state into text before
 * and after the last Synchronize, so a difference shows up as a differing line. The seed feeds
 * both the game and the choice of actions, which lets a failing run be repeated.
 */
using Orvane.Users;

namespace Orvane.Tests;

/// <summary>Whatever the player does, he and the server must come to the same.</summary>
public sealed class BothSidesTests
{
    private static GameData Data => GameData.Instance;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void After_any_day_the_server_gives_back_what_the_player_holds(int seed)
    {
        using var test = TestGame.Start(seed);
        test.SignUp();
        Give();
        Synchronize(test);

        var random = new Random(seed);
        var done = new HashSet<string>();
        for (var i = 0; i < 80; i++)
        {
            var name = Act(random);
            if (name is not null)
                done.Add(name);
            // Time also passes when Act did nothing; the pause lets an answer arrive before the
            // next action reads the model.
            test.Run(0.5);
        }
        // Act has eight names to return. Without this check a seed whose guards kept refusing an
        // action would pass without having tested it.
        Assert.Equal(8, done.Count);

        // The text must be taken before synchronizing, because that loads the server's values over
        // the ones being checked.
        var held = Describe();
        Synchronize(test);
        Assert.Equal(held, Describe());
        Assert.InRange(Data.Player.NormalCoin, 0, Consts.MaxValue);
    }

    /// <summary>
    /// Only queues requests and leaves GameData alone, so the caller has to synchronize before it
    /// reads or spends any of this.
    /// </summary>
    private static void Give()
    {
        var net = Net.Instance;
        net.AddRequest(new DebugAddRequest { NormalCoin = 60_000, PricedCoin = 23, Medal = 5 });
        for (var id = 1; id <= 6; id++)
            net.AddRequest(new EvolutiveItems.DebugAddRequest(id, 20));
        foreach (var item in Asset.LoadAll<CustomizeItemForm>())
            net.AddRequest(new CustomizeItems.DebugAddRequest(item.id, 4));
        net.AddRequest(new Items.DebugAddRequest(ItemType.ApHealItem, (int)ApHealItem.Type.Ap30, 3));
        net.AddRequest(new Items.DebugAddRequest(ItemType.LimitOver, (int)LimitOver.Type.Rare, 4));
        foreach (var id in new[] { 2, 4, 5, 8, 10, 16 })
            net.AddRequest(new Parties.DebugAddRequest(id, ""));
    }

    /// <summary>One thing that the player does, as the screens do it. None when he can't.</summary>
    private static string? Act(Random random)
    {
        // The unit is drawn before the action, so each call uses up random numbers even when
        // nothing comes of it. Adding or moving a draw changes the whole run for a seed.
        var party = Data.Parties.Belongings[random.Next(Data.Parties.Count)];
        var ship = Data.Ships.Current!;
        switch (random.Next(8))
        {
            case 0 when party.CanLevelUp:
                // Raises by one to three levels but not past the cap: from level 9 with a cap of
                // 10, a draw of 3 gives level 10, and the request carries the difference, 1.
                var level = Math.Min(party.Level + random.Next(1, 4), party.CurrentMaxLevel);
                var cost = party.CalculateNormalCoinForLevelingUp(level);
                if (Data.Player.NormalCoin < cost)
                    return null;
                Send(new Parties.PowerUpRequest(party.Id, cost, level - party.Level), () =>
                {
                    party.SetLevel(level, resetExperience: true);
                    Data.Player.SpendNormalCoin(cost);
                });
                return "power up";
            case 1 when party.CanEvolve && Data.Player.NormalCoin >= party.EvolveCost:
                // Read now because the callback runs later and calls Evolve before it pays.
                var price = party.EvolveCost;
                Send(new Parties.EvolveRequest(party), () =>
                {
                    Data.EvolutiveItems.Remove(party.SpecForm);
                    party.Evolve();
                    Data.Player.SpendNormalCoin(price);
                });
                return "evolve";
            case 2 when party.SpecForm.rarity == RarityType.Rare && !party.IsMaxGradeUp && Data.GetLimitOverCount(LimitOver.Type.Rare) > 0:
                party.LimitOver();
                Data.SpendLimitOver(LimitOver.Type.Rare);
                Send(new Parties.LimitOverRequest(party.Id, Extend.Load(LimitOver.Type.Rare)!.id));
                return "limit over";
            // Selling needs at least nine units, so a sale still leaves eight for the deck and the
            // other actions.
            case 3 when party.canBeSold() && Data.Parties.Count > 8:
                Send(new Parties.SellRequest(party.Id, party.SellNormalCoinPrice, party.SellMedalPrice), party.Sell);
                return "sell";
            case 4:
                var type = (ShipEquipmentType)random.Next(ShipEquipment.Count);
                if (ship.IsMaxLevel(type) || Data.Player.NormalCoin < ship.GetNextNormalCoin(type))
                    return null;
                // All three describe the next level, so they are kept before Levelup moves that
                // on; otherwise the callback would pay for the level after. The item is null when
                // the level needs no part.
                var (coin, item, count) = (ship.GetNextNormalCoin(type), ship.GetNextCustomizeItem(type), ship.GetNextCustomizeItemCount(type));
                Send(new Ships.PowerUpRequest(ship, type), () =>
                {
                    ship.Levelup(type);
                    Data.Player.SpendNormalCoin(coin);
                    if (item is not null)
                        Data.CustomizeItems.Remove(item, count);
                });
                return "ship";
            case 5 when Data.Player.PricedCoin >= Consts.RequiredPricedCoinToApHeal:
                // No request is sent from here, so the final comparison holds only if this call
                // tells the server itself.
                Data.HealApWithPricedCoin();
                return "diamonds";
            case 6 when Data.GetApHealItemCount(ApHealItem.Type.Ap30) > 0:
                // Here the item and the AP change before the request goes out, not in its
                // callback.
                Data.SpendApHealItem(ApHealItem.Type.Ap30);
                Data.Player.Stamina.Recovery(30);
                Send(new ItemFullRecoveryRequest(ApHealItem.Type.Ap30));
                return "milk";
            case 7:
                Data.Parties.Deck[1][random.Next(Consts.DeckPartyCount)] = party;
                // The slot was written directly, so the deck's cache is cleared before the deck is
                // handed to the request.
                Data.Parties.Deck.ClearCache();
                Send(new Decks.UpdateRequest(1, Data.Parties.Deck[1]));
                return "deck";
            // Since the draw covers only 0 to 7, this is reached when the guard of the drawn case
            // fails.
            default:
                return null;
        }
    }

    /// <summary>
    /// Changes passed as done are applied when the callback runs. Callers that leave it out have
    /// already changed the model themselves.
    /// </summary>
    private static void Send(Nets.Request request, Action? done = null)
    {
        Net.Instance.AddRequest(request, _ => done?.Invoke());
        Net.Instance.Request(Net.RequestingLevel.Must);
    }

    private static void Synchronize(TestGame test)
    {
        var isDone = false;
        // Registered before the synchronization starts, so that its end sets the flag RunUntil
        // waits for.
        Net.Instance.Next(() => isDone = true);
        AppNet.Synchronize();
        test.RunUntil(() => isDone);
    }

    /// <summary>
    /// Units, materials and parts are sorted by id because their order in the collection may differ
    /// after a reload. Ships and deck slots are not, so their order is compared too. State that is
    /// missing here can drift apart unnoticed.
    /// </summary>
    private static string Describe() => string.Join('\n',
    [
        $"{Data.Player.NormalCoin} {Data.Player.PricedCoin} {Data.Player.Medal} AP {Data.Player.Stamina.Value}",
        .. Data.Parties.Belongings.OrderBy(party => party.Id).Select(party => $"{party.Id}: {party.Level} {party.Experience} {party.gradeUpCount} {party.evolvedCount}"),
        .. Data.Ships.Belongings.Select(ship => $"ship {ship.Id}: {string.Join(' ', ship.levels)}"),
        .. Data.EvolutiveItems.Belongings.OrderBy(item => item.Id).Select(item => $"material {item.Id}: {item.Count}"),
        .. Data.CustomizeItems.Belongings.OrderBy(item => item.Id).Select(item => $"part {item.Id}: {item.Count}"),
        $"wool {Data.GetLimitOverCount(LimitOver.Type.Rare)}, milk {Data.GetApHealItemCount(ApHealItem.Type.Ap30)}",
        string.Join(' ', Data.Parties.Deck[1].Select(party => party?.Id)),
    ]);
}
