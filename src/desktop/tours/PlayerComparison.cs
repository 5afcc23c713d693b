/*
 * Writes each side's state as lines of text and reports the lines that only one side has. Both
 * overloads of Facts use the same formatting helpers, so equal values give equal strings and a set
 * difference finds the rest. A changed value shows up twice, once for the client and once for the
 * server. Where the sides store things differently, the overloads and helpers leave out what means
 * nothing, such as zero counters and empty deck slots. Stamina depends on the time, so the
 * server's value is first moved towards the client's within a tolerance.
 */
namespace Orvane.Desktop;

/// <summary>Compares what the client holds of the current player with what the server holds, without changing either.</summary>
internal static class PlayerComparison
{
    /// <summary>One line for each fact that only one side has.</summary>
    public static List<string> Differences(GameData client, Server.Player server, DateTime now)
    {
        // Both lists become arrays because each is gone through twice below. Their order does not
        // matter, and Except reports a repeated line once.
        string[] ofClient = [.. Facts(client)];
        string[] ofServer = [.. Facts(server, StaminaNearest(client.Player.Stamina.Value, server.User, now))];
        return
        [
            .. ofClient.Except(ofServer).Select(fact => $"client: {fact}"),
            .. ofServer.Except(ofClient).Select(fact => $"server: {fact}"),
        ];
    }

    /// <summary>What the client holds of the player, one line for each fact.</summary>
    public static IEnumerable<string> FactsOf(GameData client) => Facts(client);

    /// <summary>
    /// The client changes AP when the reply arrives, a moment after the server, and each carries over its own progress towards the next
    /// point. Until they synchronise, either can be a whole point ahead, and the client is late by that moment, too.
    /// </summary>
    private static int StaminaNearest(int ofClient, Server.Profile user, DateTime now)
    {
        // A DateTime that is not marked as UTC is taken as local time here.
        var time = new DateTimeOffset(now).ToUnixTimeSeconds();
        // Returns the client's own value if it lies within the tolerance, so that both Rank lines
        // agree, else the nearest bound. If the server computes 20 for one second ahead and 19 for
        // one point's time before that, the range is 18 to 21: a client at 18 matches, while a
        // client at 15 is compared with 18 and reported. Clamp throws if the lower bound exceeds
        // the upper one.
        return Math.Clamp(ofClient, user.StaminaAt(time + 1 - Server.Profile.SecondsPerStamina) - 1, user.StaminaAt(time + 1) + 1);
    }

    /// <summary>
    /// Each line needs a counterpart in the server's overload with the same helper and the same
    /// order of arguments. A fact added to one side only would be reported as a difference. An
    /// empty deck slot becomes -1 here, which Deck leaves out. The server keeps several kinds of
    /// item in one list, while the client holds them in separate collections, so each kind is named
    /// explicitly.
    /// </summary>
    private static IEnumerable<string> Facts(GameData data)
    {
        var user = data.Player;
        return
        [
            Profile(user.Name, user.LeaderPartyId),
            Coins(user.NormalCoin, user.DuvereCoin, user.PricedCoin, user.Medal),
            Rank(user.Rank.Value, user.Rank.Experience, user.Stamina.Value, user.Stamina.MaxValue),
            .. data.Parties.Belongings
                .Select(cat => Cat(cat.Id, cat.Level, cat.Experience, cat.gradeUpCount, cat.evolvedCount, cat.isProrected)),
            .. Enumerable.Range(0, Consts.DeckCount).SelectMany(deck => Deck(deck, data.Parties.Deck[deck].Select(cat => cat?.Id ?? -1))),
            .. data.Ships.Belongings.Select(ship => Ship(ship.Id, ship.levels)),
            .. data.GetHasLimitOvers().Select(item => Item(ItemType.LimitOver, (int)item.Key, item.Value)),
            .. data.GetHasSpecialQuestItems().Select(item => Item(ItemType.SpecialQuestItem, (int)item.Key, item.Value)),
            .. data.getHasGachaTickets().Select(item => Item(ItemType.GachaTicket, (int)item.Key, item.Value)),
            .. data.apHealItems.GetHas().Select(item => Item(ItemType.ApHealItem, (int)item.Key, item.Value)),
            .. data.EvolutiveItems.Belongings.Select(item => Item(nameof(EvolutiveItem), item.Id, item.Count)),
            .. data.CustomizeItems.Belongings.Select(item => Item(nameof(CustomizeItem), item.Id, item.Count)),
            .. data.Chapters.Belongings.Select(chapter => Chapter(chapter.Id, chapter.StarCount, chapter.CompleteCount)),
            .. data.Slates.Belongings.Select(slate => Slate(slate.Id, slate.SlatePieces.Count)),
            .. MissionFacts(data),
        ];
    }

    /// <summary>
    /// The stamina is passed in and not read from the user, because the caller has already fitted
    /// it to the client's value. Rows without HasParty and items with a count of zero make no line.
    /// </summary>
    private static IEnumerable<string> Facts(Server.Player player, int stamina)
    {
        var user = player.User;
        return
        [
            Profile(user.Name, user.LeaderPartyId),
            Coins(user.NormalCoin, user.DuvereCoin, user.PricedCoin, user.Medal),
            Rank(user.Rank, user.Exp, stamina, user.MaxStamina),
            .. player.Parties.Where(cat => cat.HasParty)
                .Select(cat => Cat(cat.PartyId, cat.Level, cat.Experience, cat.GradeUpCount, cat.EvolvedCount, cat.IsProtected)),
            .. player.Decks.SelectMany(deck => Deck(deck.DeckId, deck.PartyIds)),
            .. player.Ships.Select(ship => Ship(ship.ShipId, ship.Levels)),
            .. player.Items.Where(item => item.Cnt > 0).Select(item => Item(item.ItemType, item.ItemId, item.Cnt)),
            .. player.EvolutiveItems.Select(item => Item(nameof(EvolutiveItem), item.ItemId, item.Cnt)),
            .. player.CustomizeItems.Select(item => Item(nameof(CustomizeItem), item.ItemId, item.Cnt)),
            .. player.Chapters.Select(chapter => Chapter(chapter.ChapterId, chapter.StarCount, chapter.CompleteCount)),
            .. player.Slates.Select(slate => Slate(slate.SlateId, slate.PieceIds.Count)),
            .. MissionFacts(player),
        ];
    }

    // Unlocked missions are left out, because the client keeps those whose report was lost in a crash.
    private static IEnumerable<string> MissionFacts(GameData data) =>
    [
        MissionDay(data.Player.DailyMissionDay),
        .. Enum.GetValues<MissionGroup>()
            .SelectMany(group => Counter((int)group, data.Achievement.GetValue(Extend.GetMissionType(group), group, -1))),
        .. MissionData.Instance.Missions.Belongings.SelectMany(mission => Receipt(mission.Id, !UnixTime.IsDefault(mission.ReceivedTime))),
        .. MissionData.Instance.LimitedMissions.GetValidBelongings().SelectMany(mission => LimitedProgress(
            mission.Id, mission.GroupType == MissionGroup.LimitedCompletion ? 0 : mission.Value, mission.RewardHasBeenReceived)),
    ];

    private static IEnumerable<string> MissionFacts(Server.Player player)
    {
        // The daily counters are kept in slots that are reused after DailyMissionsDuration days:
        // with a duration of 7, day 9 would be in slot 2. A day without a slot counts as one
        // without counters. They are joined with the lasting achievements below, because the
        // client's side goes through all values of MissionGroup in one list.
        var today = player.DailyAchievements.GetValueOrDefault(player.User.DailyMissionDay % Consts.DailyMissionsDuration) ?? [];
        return
        [
            MissionDay(player.User.DailyMissionDay),
            .. player.Achievements.Concat(today).SelectMany(counter => Counter(counter.Key, counter.Value)),
            .. player.Missions.SelectMany(mission => Receipt(mission.MissionId, mission.ReceivedAt != 0)),
            // The server keeps the progress of past windows, which the client drops.
            .. player.LimitedMissions.Where(mission => MissionData.Instance.LimitedMissions.Find(mission.Key) is { IsValid: true })
                .SelectMany(mission => LimitedProgress(mission.Key, mission.Value.AchievedCount, mission.Value.ReceivedAt != 0)),
        ];
    }

    private static string MissionDay(int day) => $"mission day {day}";

    /// <summary>
    /// A zero makes no line, so a counter that the server has no entry for equals one that is 0 on
    /// the client. The result is an array so that SelectMany can drop it.
    /// </summary>
    private static string[] Counter(int group, int value) => value == 0 ? [] : [$"counter {(MissionGroup)group}: {value}"];

    /// <summary>
    /// A mission that only one side knows makes no difference until its reward is received.
    /// </summary>
    private static string[] Receipt(int id, bool isReceived) => isReceived ? [$"mission {id}: received"] : [];

    /// <summary>
    /// Only a mission with neither progress nor a received reward is left out. The client passes 0
    /// for LimitedCompletion missions, so these make a line there only once they are received.
    /// </summary>
    private static string[] LimitedProgress(int id, int value, bool isReceived) =>
        value == 0 && !isReceived ? [] : [$"limited mission {id}: {value}, received {isReceived}"];

    // The chosen ship is left out, because the server learns it only with the next battle.
    private static string Profile(string name, int leader) => $"name {name}, leader {leader}";

    /// <summary>
    /// All currencies share one line, so a difference in one of them shows the full set of both
    /// sides.
    /// </summary>
    private static string Coins(int normal, int duvere, int priced, int medals) =>
        $"{normal} coins, {duvere} duvere coins, {priced} diamonds, {medals} medals";

    private static string Rank(int rank, int experience, int stamina, int maxStamina) =>
        $"rank {rank}, experience {experience}, AP {stamina}/{maxStamina}";

    /// <summary>
    /// A cat that only one side has gives a single line, while one that differs in any value gives
    /// two with the same id.
    /// </summary>
    private static string Cat(int id, int level, int experience, int gradeUps, int evolutions, bool isProtected) =>
        $"cat {id}: level {level}, experience {experience}, {gradeUps} grade-ups, {evolutions} evolutions, protected {isProtected}";

    /// <summary>
    /// The slots are numbered before the empty ones are dropped, so the ids 5, -1, 7 give slot 0
    /// and slot 2. A cat in another slot therefore counts as a difference.
    /// </summary>
    private static IEnumerable<string> Deck(int deck, IEnumerable<int> cats) =>
        cats.Index().Where(slot => slot.Item > 0).Select(slot => $"deck {deck}, slot {slot.Index}: cat {slot.Item}");

    /// <summary>
    /// The levels are compared in their order, so "1,2" differs from "2,1".
    /// </summary>
    private static string Ship(int id, IEnumerable<int> levels) => $"ship {id}: levels {string.Join(',', levels)}";

    /// <summary>
    /// The kind is an enum value or a plain name and goes in as text, so both sides must pass the
    /// same one for an item to match.
    /// </summary>
    private static string Item(object kind, int id, int count) => $"{kind} {id}: {count}";

    private static string Chapter(int id, int stars, int wins) => $"chapter {id}: {stars} stars, {wins} wins";

    /// <summary>
    /// Compares how many pieces there are, not which ones.
    /// </summary>
    private static string Slate(int id, int pieces) => $"slate {id}: {pieces} pieces";
}
