using Orvane.Battles;
using Orvane.Engine;
using Orvane.Rooms;

namespace Orvane.Testing;

/// <summary>Real games of signed-in players in one room of one server, stepped together. The first member is the host.</summary>
public sealed class RoomMatch : IDisposable
{
    public const string RoomName = "match";

    private readonly List<RoomMember> _members = [];
    private readonly int _chapter;

    /// <param name="latency">Seconds between a game and the service. A message from game to game takes twice as long.</param>
    /// <param name="select">Chooses the cats of each player. By default they come from the player's deck.</param>
    public RoomMatch(
        int players, int chapter = 1, int seed = 7, double latency = 0.075, double jitter = 0, Func<Party?[]>? select = null)
    {
        _chapter = chapter;
        for (var i = 0; i < players; i++)
        {
            var test = TestGame.Start(
                seed * 10 + i, code: typeof(RoomMatch).Assembly, player: "twenty-units", beside: _members.FirstOrDefault()?.Test);
            test.Step(2);
            test.Game.Scene.Find<MainController>()!.StopRoutines();
            _members.Add(new RoomMember(test, i));
        }
        Host.Test.Unlock(chapter);
        (Host.Test.RoomNetwork.Latency, Host.Test.RoomNetwork.Jitter) = (latency, jitter);

        foreach (var (index, member) in _members.Index())
        {
            // Otherwise the unlock would cause a synchronisation later, which undoes what a test has changed on the client.
            Complete(member, done =>
            {
                Net.Instance.Next(() => done(true));
                AppNet.Synchronize();
            });
            Complete(member, done => NetplayManager.Instance!.Connect(done));
            member.Do(() => NetplayPropertyUtil.SetPlayerCustomProperty(
                PlayerProperty.KeySelectedParties, select?.Invoke() ?? GameData.Instance.Parties.Deck.Current.Skip(index).ToArray()));
            Complete(member, member == Host
                ? done => NetplayManager.Instance!.CreateRoom(RoomName, new Dictionary<string, object?>(), 3, new Lobby(""), done)
                : done => NetplayManager.Instance!.JoinRoom(RoomName, done));
        }
        RunUntil(() => Host.Do(() => Netplay.Client.Room!.Players.Count) == players);
    }

    public IReadOnlyList<RoomMember> Members => _members;
    public RoomMember Host => _members[0];
    public IEnumerable<RoomMember> Running => _members.Where(member => member.IsRunning);

    /// <summary>Seconds that the games have been stepped.</summary>
    public double Time { get; private set; }

    /// <summary>The host starts the battle, and each guest follows when it sees it, as in the stand-by room.</summary>
    public void Start()
    {
        foreach (var member in _members)
            member.Launch = member.Do(() => Game.Current.Routines.Start(Launch(member == Host)));
    }

    /// <summary>Starts the battle and runs until its first wave has begun for every player.</summary>
    public RoomMatch StartPlaying()
    {
        Start();
        RunUntil(() => All(() => Battle.HasInstance && Battle.Instance is { IsPlay: true, IsPause: false }));
        return this;
    }

    public void Step()
    {
        Time += 1 / 60.0;
        foreach (var member in Running)
            member.Step();
    }

    public void Run(double seconds)
    {
        for (var end = Time + seconds; Time < end;)
            Step();
    }

    public void RunUntil(Func<bool> condition, double seconds = 20)
    {
        for (var end = Time + seconds; !condition(); Step())
        {
            if (Time > end)
                throw new TimeoutException($"Still waiting after {seconds} s:\n{string.Join('\n', Running)}");
        }
    }

    /// <summary>Whether the condition holds in every running game.</summary>
    public bool All(Func<bool> condition) => Running.All(member => member.Do(condition));

    /// <summary>Reads a value in every running game.</summary>
    public T[] Each<T>(Func<T> read) => [.. Running.Select(member => member.Do(read))];

    public void Dispose()
    {
        var errors = _members.SelectMany(member => member.Test.Errors).Distinct().ToArray();
        foreach (var member in Enumerable.Reverse(_members))
        {
            member.Test.Errors.Clear();
            member.Test.Dispose();
        }
        if (errors.Length > 0)
            throw new InvalidOperationException("The games logged errors:\n" + string.Join('\n', errors));
    }

    private IEnumerator<Wait> Launch(bool isHost)
    {
        var quest = new NormalQuestParameter { Chapter = new Chapter(_chapter) };
        var parameter = isHost ? RoomBattle.StartAsHost(quest) : null;
        yield return Wait.Until(() => (parameter ??= RoomBattle.FindAsGuest(quest)) is not null);
        yield return Wait.For(BattleController.Challenge(parameter!));
    }

    private void Complete(RoomMember member, Action<Action<bool>> operation)
    {
        var hasSucceeded = false;
        member.Do(() => operation(success => hasSucceeded = success));
        RunUntil(() => hasSucceeded);
    }
}
