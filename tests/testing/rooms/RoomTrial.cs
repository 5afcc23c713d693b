using Orvane.Battles;
using Orvane.Desktop;
using Tessel;

namespace Orvane.Testing;

/// <summary>
/// One seeded battle of two or three bots over a slow network, in which a player may drop out at a random moment. <see cref="Run"/>
/// throws if the games disagree, or a remaining player never reaches the result or is not rewarded exactly once.
/// </summary>
public sealed class RoomTrial(int seed)
{
    /// <summary>To and from the service each, so that a message from game to game takes 150 to 250 ms.</summary>
    private const double Latency = 0.075;
    private const double Jitter = 0.05;
    private const double MaxSeconds = 600;

    /// <summary>From easy to too hard for the players' cats.</summary>
    private static readonly int[] Chapters = [2, 8, 10, 16, 20, 24, 30];

    private readonly Random _random = new(seed);
    private readonly Dictionary<RoomMember, (bool IsWon, int Wave, int ShipLife)> _endings = [];
    private bool _hasContinued;
    private bool _isHostCutOffEarly;

    public enum Incident
    {
        None,
        GuestQuits,
        HostQuits,
        GuestGoesSilent,
        HostGoesSilent,
    }

    public int PlayerCount => 2 + seed % 2;
    public int Chapter => Chapters[seed % Chapters.Length];
    public Incident PlannedIncident => (Incident)(seed / 2 % 5);

    public bool IsWon { get; private set; }
    public double Seconds { get; private set; }

    /// <summary>How many units' lives were compared between the games.</summary>
    public int ComparedUnits { get; private set; }

    /// <summary>The most traffic that one game sent within a second, as the service counts it.</summary>
    public long PeakBytesPerSecond { get; private set; }

    private bool HitsHost => PlannedIncident is Incident.HostQuits or Incident.HostGoesSilent;

    public void Run()
    {
        using var match = new RoomMatch(PlayerCount, Chapter, seed, Latency, Jitter, DrawCats);
        var coinsBefore = match.Host.Do(() => GameData.Instance.Player.DuvereCoin);
        match.Host.Do(() => GameData.Instance.TreasurePowers.Add(1).AddTreasure(new Treasure(1, TreasureRarityType.Gold)));
        StartAndCheckPayment(match);
        foreach (var member in match.Members)
            member.Input = Play(member, new Random(_random.Next())).GetEnumerator();

        // A third of the incidents happen while the battle is loading or opening.
        var incidentAt = match.Time + _random.NextDouble() * (_random.Next(3) == 0 ? 5 : 50);
        var victim = PlannedIncident == Incident.None ? null : match.Members[HitsHost ? 0 : _random.Next(1, PlayerCount)];
        for (var round = 1; !match.Running.All(member => member.Result is not null); round++)
        {
            if (match.Time > MaxSeconds)
                throw new TimeoutException($"The battle never ended:\n{string.Join('\n', match.Running)}");
            if (victim is not null && incidentAt < match.Time + 1 && victim is { IsRunning: true, Transport.IsCut: false })
            {
                match.Run(incidentAt - match.Time);
                Inflict(victim);
            }
            RunOneSecond(match);
            // A host that is cut off while the battle opens has no result: its title offers to resume the battle alone.
            if (_isHostCutOffEarly && match.Host.Do(IsAtTitle))
                match.Host.IsRunning = false;
            if (round % 7 == 0)
                CompareLives(match);
        }
        Seconds = match.Time;
        CompareEndings([.. match.Members.Where(member => member != victim)]);
        foreach (var member in match.Running)
            member.Do(() => CheckReward(member, coinsBefore));
    }

    private static bool IsPlaying() => Battle.HasInstance && Battle.Instance.IsPlay;
    private static bool IsAtTitle() => PrefabControllerActivator.SharedInstance.CurrentRootController is TitleController;

    private static string Describe(Unit unit)
    {
        var effects = unit.UnitStateManager.StatusEffectManager.StatusEffects
            .Select(effect => $"{effect.Form!.id}{(effect.IsActive || StartsOnLanding(effect) ? "" : " (waiting)")}");
        return $"{unit}#{unit.NetplayView.ViewId}={unit.Life}[{string.Join(',', effects.Order())}]";

        // The pause can catch a cat that has landed in one game and not yet in another.
        bool StartsOnLanding(StatusEffect effect) =>
            unit.State == UnitStateType.Strike && effect.Form!.startTiming <= UnitTiming.FinishedStrike;
    }

    /// <summary>The living units as each game sees them.</summary>
    private static string[][] DescribeUnits(RoomMember[] members) => Array.ConvertAll(members, member => member.Do(
        () => Battle.Instance.UnitManager.FindAll().Where(unit => unit.Life > 0).Select(Describe).Order().ToArray()));

    private static void Require(bool condition, string problem)
    {
        if (!condition)
            throw new InvalidOperationException(problem);
    }

    private static void RequireEqual<T>(IEnumerable<T> values, string what)
    {
        T[] distinct = [.. values.Distinct()];
        Require(distinct.Length <= 1, $"The games disagree on {what}:\n{string.Join('\n', distinct)}");
    }

    /// <summary>A win pays fixed coins by role, so they count the rewards. Experience goes to the cats that the player brought.</summary>
    private static void CheckReward(RoomMember member, int coinsBefore)
    {
        var (data, battle) = (GameData.Instance, member.Result!);
        var isWon = battle.sharedProperty!.success;
        var expected = coinsBefore + (isWon ? Consts.MultiCoins[battle.IsMasterClient ? MultiCoinType.Master : MultiCoinType.Guest] : 0);
        var onServer = member.Test.Server.Players.Single(player => player.User.Id == data.Player.Id).User;
        Require(onServer.DuvereCoin == expected, $"The server holds {onServer.DuvereCoin} coins instead of {expected}.");
        RequireEqual(
            [(onServer.DuvereCoin, onServer.NormalCoin, onServer.Rank, onServer.Exp),
                (data.Player.DuvereCoin, data.Player.NormalCoin, data.Player.Rank.Value, data.Player.Rank.Experience)],
            "the reward");
        if (!isWon)
            return;
        var brought = battle.sharedProperty.parties![member.Seat].Select(party => party!.Id).Where(id => data.Parties.Find(id) is not null);
        Require(brought.SequenceEqual(data.BattleReward.Parties.Select(party => party.Id)), "The wrong cats gained experience.");
    }

    /// <summary>Any cats in any stage of evolution, so that the seeds together cover all skills, abilities and magic.</summary>
    private Party?[] DrawCats() =>
    [
        .. _random.GetItems([.. Asset.LoadAll<PartyForm>().Where(form => form.MaxEvolveCount >= 0)], 3)
            .Select(form => new Party(form.id, level: 8) { evolvedCount = _random.Next(form.MaxEvolveCount + 1) })
            .DistinctBy(party => party.Id),
    ];

    private void StartAndCheckPayment(RoomMatch match)
    {
        var expected = match.Each(() => GameData.Instance.Player.Stamina.Value);
        expected[0] -= match.Host.Do(() => new Chapter(Chapter).Form!.ConsumeAp);
        match.Start();
        match.Run(0.5);
        var onServer = match.Each(() => match.Host.Test.Server.Players.Single(player => player.User.Id == Netplay.Client.Me.UserId));
        Require(expected.SequenceEqual(match.Each(() => GameData.Instance.Player.Stamina.Value)), "Only the host's game may spend AP.");
        Require(expected.SequenceEqual(onServer.Select(player => player.User.Stamina)), "The server may charge only the host.");
    }

    private void Inflict(RoomMember victim)
    {
        _isHostCutOffEarly = HitsHost && !victim.Do(IsPlaying);
        if (PlannedIncident is Incident.GuestGoesSilent or Incident.HostGoesSilent)
        {
            victim.Transport.IsCut = true;
            return;
        }
        victim.Transport.Close();
        victim.IsRunning = false;
    }

    private void RunOneSecond(RoomMatch match)
    {
        var before = match.Members.Select(member => member.Transport.ChargedBytes).ToArray();
        match.Run(1);
        var sent = match.Members.Zip(before, (member, bytes) => member.Transport.ChargedBytes - bytes);
        PeakBytesPerSecond = Math.Max(PeakBytesPerSecond, sent.Max());
    }

    /// <summary>Has the host pause, waits for the messages in flight, and compares the life and the effects of every unit.</summary>
    private void CompareLives(RoomMatch match)
    {
        RoomMember[] connected = [.. match.Running.Where(member => !member.Transport.IsCut)];
        if (!connected.Contains(match.Host) || !connected.All(member => member.Do(() => IsPlaying() && !Battle.Instance.IsPause)))
            return;
        match.Host.Do(() => Battle.Instance.OnPressPause());
        match.Run(1.5);
        // An attack that had begun can still land during the pause, so a difference gets time to arrive.
        if (DescribeUnits(connected).DistinctBy(units => string.Join(' ', units)).Count() > 1)
            match.Run(1.5);
        var lives = DescribeUnits(connected);
        var common = lives.Aggregate<IEnumerable<string>>(Enumerable.Intersect).ToArray();
        RequireEqual(lives.Select(units => string.Join(' ', units.Except(common))), "the units");
        ComparedUnits += lives[0].Length;
        match.Host.Input = match.Host.Test.Hand.Back().Concat(Play(match.Host, _random)).GetEnumerator();
    }

    private void CompareEndings(RoomMember[] remaining)
    {
        RequireEqual(remaining.Select(member => member.Result!.sharedProperty!.success), "the outcome");
        IsWon = remaining[0].Result!.sharedProperty!.success;
        // When the host drops out, the guests stop wherever they are.
        if (HitsHost && !IsWon)
            return;
        RequireEqual(remaining.Select(member => _endings.GetValueOrDefault(member)), "the end of the battle");
    }

    /// <summary>Plays, pays for one continue, gives up after the second defeat and confirms error dialogs.</summary>
    private IEnumerable<int> Play(RoomMember member, Random random)
    {
        var test = member.Test;
        var bot = BattleBot.Average with { SlotCount = BattleEnergy.SlotCount };
        while (member.Result is null)
        {
            foreach (var frame in IsPlaying() ? bot.Play(test.Game, random) : [])
                yield return frame;
            for (var frame = 0; frame < 45; frame++)
                yield return frame;
            if (Battle.HasInstance && Battle.Instance is { IsGameOver: true } battle && DefenseLineUnit.Instance is { } ship)
                _endings[member] = (battle.IsSuccess, battle.WaveManager.WaveIndex, ship.Life);

            var button = test.Shows("通信が切れた") ? "OkCloseBtn" : _hasContinued ? "QuitBtn" : "_continueBtn";
            if (!test.Game.Events.IsOn || !test.Hand.Exists(button))
                continue;
            _hasContinued |= button == "_continueBtn";
            // The popup must have finished opening before it takes a tap.
            foreach (var frame in Enumerable.Range(0, 30).Concat(test.Hand.Tap(button)))
                yield return frame;
        }
    }
}
