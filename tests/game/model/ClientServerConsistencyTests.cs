/*
 * Drives client and server through the same player actions and checks that they agree on state,
 * prices and refusals. In the main test, GiveResources fills the server, Synchronize brings that
 * to the client, and RandomPlayer then changes the model while queueing requests that the loop
 * sends. At the end the server must not have marked a player as out of step, and Describe must
 * give the same text before and after another synchronization. The other tests set up one unit and
 * check its power-up price and how a synchronization updates it. The client state lives in the
 * singletons GameData and Net, so a TestGame must exist first.
 */
using static Orvane.Net;

namespace Orvane.Tests;

/// <summary>Client and server each keep their own state. It must match after any sequence of player actions.</summary>
public sealed class ClientServerConsistencyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Client_and_server_state_match_after_random_player_actions(int seed)
    {
        using var test = TestGame.Empty(seed, player: "twenty-units");
        GiveResources(test.Server);
        Synchronize(test);
        // Gives the player the starting chapters. Without them the fight action would find no
        // first chapter.
        GameData.Instance.Quests.AddStartingChaptersInNewQuest(() => { });
        test.Run(1);

        var random = new Random(seed);
        var randomPlayer = new RandomPlayer(random);
        for (var step = 0; step < 300; step++)
        {
            randomPlayer.PerformRandomAction();
            Instance.Request(RequestingLevel.Must);
            // Mostly a short step, so that an action can fall while an earlier request is still
            // open; about one in ten is a wait of up to 599, in which time-based values such as AP
            // can change.
            test.Run(random.Next(10) == 0 ? random.Next(600) : 0.1);
        }
        test.Run(1);
        // Twelve is not one for each case: the fight sends two requests, and healing with priced
        // coins is not recorded. A shortfall means that some action was not possible in the whole
        // run.
        Assert.Equal(12, randomPlayer.SentPaths.Count);
        // Describe reads only the client, so this is the check on the server's own view.
        Assert.DoesNotContain(test.Server.Players, player => player.IsOutOfStep);

        var before = Describe();
        Synchronize(test);
        Assert.Equal(before, Describe());
    }

    /// <summary>The half-price campaign runs on Tuesdays, such as April 21.</summary>
    [Theory]
    [InlineData(20, 1, 0, 2, 53)]
    [InlineData(21, 1, 0, 2, 26)]
    [InlineData(20, 1, 52, 3, 83)]
    [InlineData(20, 10, 0, 14, 2642)]
    [InlineData(20, 10, 101, 14, 2541)]
    [InlineData(21, 10, 101, 14, 1270)]
    [InlineData(20, 29, 3000, 30, 133)]
    public void The_server_takes_the_clients_power_up_price_and_not_a_coin_less(int day, int level, int experience, int target, int price)
    {
        // The exact price must be accepted and one coin less refused, each in a new game so that
        // the first purchase cannot affect the second.
        foreach (var discount in new[] { 0, 1 })
        {
            using var test = TestGame.Empty(player: "twenty-units");
            test.SkipTo(new DateTime(2026, 4, day, 12, 0, 0));
            Synchronize(test);
            var player = test.Server.Players.Single();
            // Set on the server's side only. The synchronization below carries it to the client,
            // so that both work out the price from the same level and experience.
            var unit = player.Parties.Single(unit => unit.PartyId == 7);
            (unit.Level, unit.Experience) = (level, experience);
            test.Server.Change(player);
            Synchronize(test);
            // Experience lowers the price one for one: from level 10 to 14 it is 2642 with none
            // and 2541 with 101. On Tuesday 2541 becomes 1270, so the half coin is dropped.
            Assert.Equal(price, GameData.Instance.Parties.Find(7)!.CalculateNormalCoinForLevelingUp(target));

            Instance.AddRequest(new Parties.PowerUpRequest(7, price - discount, target - level)).Request(RequestingLevel.Should);
            test.Run(1);
            // A refused request leaves the level where it was, and the level is read from the
            // server because the client's copy proves nothing here.
            Assert.Equal(discount == 0 ? target : level, test.Server.Players.Single().Parties.Single(unit => unit.PartyId == 7).Level);
        }
    }

    [Fact]
    public void A_synchronisation_keeps_the_unit_and_the_level_that_it_had_before_the_battle()
    {
        using var test = TestGame.Empty(player: "twenty-units");
        Synchronize(test);
        var cat = GameData.Instance.Parties.Find(7)!;
        cat.Experience += 1;
        Synchronize(test);
        // A synchronization must update the unit in place, since code that holds a reference to it
        // would otherwise go on showing old values.
        Assert.Same(cat, GameData.Instance.Parties.Find(7));
        Assert.Equal(15, cat.PreviousLevel);
    }

    /// <summary>
    /// Gives directly on the server, so the client knows nothing of it until the next
    /// synchronization. Coins have no id and pass 0.
    /// </summary>
    private static void GiveResources(Server.GameServer server)
    {
        server.Give(Server.ResourceType.NormalCoin, 0, 300_000);
        server.Give(Server.ResourceType.PricedCoin, 0, 60);
        for (var item = 1; item <= 6; item++)
            server.Give(Server.ResourceType.EvolutiveItem, item, 40);
        for (var rarity = 1; rarity <= 4; rarity++)
            server.Give(Server.ResourceType.LimitOver, rarity, 20);
        foreach (var milk in Enum.GetValues<ApHealItem.Type>())
            server.Give(Server.ResourceType.ApHealItem, (int)milk, 5);
        for (var equipment = 1; equipment <= ShipEquipment.Count; equipment++)
        {
            // The id is the equipment times ten plus the grade, so equipment 2 at grade 3 is 23.
            // Equipment counts from 1 here, while UpgradeShip draws its type from 0.
            for (var grade = 1; grade <= 8; grade++)
                server.Give(Server.ResourceType.CustomizeItem, equipment * 10 + grade, 3);
        }
    }

    private static void Synchronize(TestGame test)
    {
        var isDone = false;
        Instance.Next(() => isDone = true);
        AppNet.Synchronize();
        test.RunUntil(() => isDone);
    }

    /// <summary>
    /// Writes one line for each thing, which makes a failed comparison easy to read. Collections
    /// sorted by id may be reloaded in another order, but ships and chapters must also keep theirs.
    /// Slates and presents are compared by count only. New state that both sides keep has to be
    /// added here, or a mismatch in it goes unseen.
    /// </summary>
    private static string Describe()
    {
        var data = GameData.Instance;
        var user = data.Player;
        var lines = new List<string>
        {
            $"{user.Name} {user.NormalCoin} {user.DuvereCoin} {user.PricedCoin} {user.Medal}",
            $"AP {user.Stamina.Value}/{user.Stamina.MaxValue} rank {user.Rank.Value} {user.Rank.Experience} "
                + $"leader {user.LeaderPartyId} ship {user.ShipId}",
        };
        lines.AddRange(data.Parties.Belongings.OrderBy(cat => cat.Id).Select(cat =>
            $"cat {cat.Id}: {cat.Level} {cat.Experience} {cat.gradeUpCount} {cat.evolvedCount} {cat.isProrected}"));
        // An empty slot is written as -1, so a unit that moved to another slot still shows as a
        // difference.
        lines.AddRange(Enumerable.Range(0, Consts.DeckCount)
            .Select(deck => "deck " + string.Join(' ', data.Parties.Deck[deck].Select(cat => cat?.Id ?? -1))));
        lines.AddRange(data.Ships.Belongings.Select(ship => $"ship {ship.Id}: {string.Join(' ', ship.levels)}"));
        lines.AddRange(data.EvolutiveItems.Belongings.OrderBy(item => item.Id).Select(item => $"evolutive {item.Id}: {item.Count}"));
        lines.AddRange(data.CustomizeItems.Belongings.OrderBy(item => item.Id).Select(item => $"customize {item.Id}: {item.Count}"));
        lines.AddRange(data.GetHasLimitOvers().OrderBy(item => item.Key).Select(item => $"wool {item}"));
        lines.AddRange(Enum.GetValues<ApHealItem.Type>().Select(milk => $"milk {milk}: {data.GetApHealItemCount(milk)}"));
        lines.AddRange(data.Chapters.Belongings.Select(chapter => $"chapter {chapter.Id}: {chapter.ChallengingCount} {chapter.BestTime}"));
        lines.AddRange(data.Slates.Belongings.OrderBy(slate => slate.Id).Select(slate => $"slate {slate.Id}: {slate.SlatePieces.Count}"));
        lines.Add($"presents {data.Presents.Count}");
        return string.Join('\n', lines);
    }

    /// <summary>Performs random player actions directly on the model, as the screens would.</summary>
    private sealed class RandomPlayer(Random random)
    {
        /// <summary>The paths of all requests that were sent.</summary>
        public HashSet<string> SentPaths { get; } = [];

        private static GameData Data => GameData.Instance;

        /// <summary>
        /// Each read draws another unit, so an action must read it once and keep the result. The
        /// player needs at least one unit.
        /// </summary>
        private Party RandomUnit => Data.Parties.Belongings[random.Next(Data.Parties.Count)];

        /// <summary>
        /// A step whose guard fails does nothing, and the caller goes on with the next. The methods
        /// called from here make the checks that the guards leave out, such as whether the price
        /// can be paid.
        /// </summary>
        public void PerformRandomAction()
        {
            var cat = RandomUnit;
            switch (random.Next(12))
            {
                case 0 when cat.CanLevelUp:
                    PowerUp(cat, Math.Min(cat.Level + random.Next(1, 4), cat.CurrentMaxLevel));
                    break;
                case 1 when cat.CanEvolve && Data.Player.NormalCoin >= cat.EvolveCost:
                    Evolve(cat);
                    break;
                case 2 when cat.IsOverRare && !cat.IsMaxGradeUp:
                    // The two enums are one apart, so the item type is the rarity less one. The
                    // guard IsOverRare keeps out the lower rarities.
                    UseLimitOver(cat, (LimitOver.Type)(cat.SpecForm.rarity - 1));
                    break;
                case 3 when cat.canBeSold() && Data.Parties.Count > 8:
                    Send(new Parties.SellRequest(cat.Id, cat.SellNormalCoinPrice, cat.SellMedalPrice), cat.Sell);
                    break;
                case 4:
                    UpgradeShip((ShipEquipmentType)random.Next(ShipEquipment.Count));
                    break;
                case 5:
                    // Flipped before the request is built, so that the request carries the new
                    // value.
                    cat.isProrected = !cat.isProrected;
                    Send(new Parties.ProtectRequest(cat.Id, cat.isProrected));
                    break;
                case 6:
                    // Empties the slot in about a third of the cases, and also whenever the unit
                    // is already in this deck, so that it cannot stand there twice. A unit in slot
                    // 0 that is drawn for slot 3 clears slot 3 and stays in slot 0.
                    Data.Parties.Deck[1][random.Next(5)] = random.Next(3) == 0 || Data.Parties.Deck[1].Contains(cat) ? null : cat;
                    Data.Parties.Deck.ClearCache();
                    Send(new Decks.UpdateRequest(1, Data.Parties.Deck[1]));
                    break;
                case 7:
                    Data.Parties.Leader = cat;
                    Send(new Users.ChangeLeaderRequest(cat.Id));
                    break;
                case 8:
                    // Has no check for enough coins and does not pass through Send, so it leaves
                    // nothing in SentPaths.
                    Data.HealApWithPricedCoin();
                    break;
                case 9:
                    // The upper bound is exclusive, so the ids are 1 to 40. The draw may hit a
                    // unit that the player already has, which both sides have to treat alike.
                    var form = Asset.Load<PartyForm>(random.Next(1, 41))!;
                    Send(new Parties.DebugAddRequest(form.id, ""));
                    Data.Parties.Add(form);
                    break;
                case 10:
                    Fight(Data.Chapters.Belongings[0]);
                    break;
                case 11:
                    UseApHealItem((ApHealItem.Type)random.Next(1, 5));
                    break;
            }
        }

        /// <summary>
        /// Only queues the request; the test loop sends it after the action. Changes in done wait
        /// for the callback, so values they need must be captured beforehand.
        /// </summary>
        private void Send(Nets.Request request, Action? done = null)
        {
            SentPaths.Add(request.Path);
            Instance.AddRequest(request, _ => done?.Invoke());
        }

        private void UseApHealItem(ApHealItem.Type milk)
        {
            if (Data.GetApHealItemCount(milk) == 0)
                return;
            // Use takes no part in Send, so a fixed word stands in the set instead of a path.
            SentPaths.Add("milk");
            Extend.Load(milk)!.Use();
        }

        private void PowerUp(Party cat, int level)
        {
            // Worked out once, so that the check, the request and the later payment use the same
            // number even if the unit changes before the answer.
            var cost = cat.CalculateNormalCoinForLevelingUp(level);
            if (cost > Data.Player.NormalCoin)
                return;
            Send(new Parties.PowerUpRequest(cat.Id, cost, level - cat.Level), () =>
            {
                cat.SetLevel(level, resetExperience: true);
                Data.Player.SpendNormalCoin(cost);
            });
        }

        private void Evolve(Party cat)
        {
            var spec = cat.SpecForm;
            var cost = cat.EvolveCost;
            // Pairs each material with its required count by position, so the two lists of the
            // form must be in the same order.
            var needs = spec.EvolutiveItems.Zip(spec.requiredCountsOfEvolutiveItem);
            if (needs.Any(need => Data.EvolutiveItems.GetCount(need.First!) < need.Second))
                return;
            // The materials and the price were read above, before Evolve, so the callback spends
            // what the request was made for.
            Send(new Parties.EvolveRequest(cat), () =>
            {
                Data.EvolutiveItems.Remove(spec);
                cat.Evolve();
                Data.Player.SpendNormalCoin(cost);
            });
        }

        private void UseLimitOver(Party cat, LimitOver.Type wool)
        {
            if (Data.GetLimitOverCount(wool) == 0)
                return;
            // The unit and the item change at once here, without waiting for the answer, so the
            // count has to be checked first.
            cat.LimitOver();
            Data.SpendLimitOver(wool);
            Send(new Parties.LimitOverRequest(cat.Id, (int)wool));
        }

        private void UpgradeShip(ShipEquipmentType type)
        {
            var ship = Data.Ships.Current!;
            if (ship.IsMaxLevel(type))
                return;
            // Levelup moves the next level on, so reading these in the callback would charge for
            // the wrong one. A null item means that the level needs no part, and then only the
            // coins are checked.
            var (cost, item, count) = (ship.GetNextNormalCoin(type), ship.GetNextCustomizeItem(type), ship.GetNextCustomizeItemCount(type));
            if (cost > Data.Player.NormalCoin || item is not null && Data.CustomizeItems.GetCount(item) < count)
                return;
            Send(new Ships.PowerUpRequest(ship, type), () =>
            {
                ship.Levelup(type);
                Data.Player.SpendNormalCoin(cost);
                if (item is not null)
                    Data.CustomizeItems.Remove(item, count);
            });
        }

        private void Fight(Chapter chapter)
        {
            // Kept in a variable because a campaign can change the AP cost, and the amount taken
            // later must equal the one in the request.
            var stamina = chapter.Form!.ConsumeAp;
            if (stamina > Data.Player.Stamina.Value)
                return;
            chapter.Challenge();
            // The start and the retreat are queued together, so the second does not wait for the
            // first. The AP is taken when the start is answered, and retreating does not give it
            // back.
            Send(
                new Battles.StartRequest(chapter, Data.Player.ShipId, isMaster: true, isRestore: false, stamina),
                () => Data.Player.Stamina.Value -= stamina);
            Send(new Battles.RetireRequest(chapter, BattleMode.Single, isMaster: true));
        }
    }
}
