/*
 * Runs several games and one room service on a shared simulated clock, so a test decides exactly
 * how much time passes between actions. AddPlayer opens a game, gives it a transport with latency
 * 0.05, connects it and joins the lobby. Run steps the games in turn and moves the clock; Wait
 * keeps calling Run until a callback answers. Game state is reached through statics, so test code
 * acts on a player through TestPlayer.Do, which enters that player's game first.
 */
namespace Orvane.Tests;

/// <summary>Base class for tests with a room service and several games on delayed connections.</summary>
public abstract class RoomTest : IDisposable
{
    private static readonly Lobby TestLobby = new("hall");

    private readonly List<TestPlayer> _players = [];
    private readonly InProcessNetwork _network;
    private readonly Func<TestGame> _open;
    private double _time;

    /// <param name="open">Starts the game of one player.</param>
    protected RoomTest(Func<TestGame> open)
    {
        _open = open;
        var service = new RoomService(() => _time, (hello, _) => new RoomIdentity(hello.ClientId, "code of " + hello.ClientId));
        _network = new InProcessNetwork(() => service, () => _time) { Latency = 0.05 };
    }

    protected IReadOnlyList<TestPlayer> Players => _players;

    public void Dispose()
    {
        for (var i = _players.Count - 1; i >= 0; i--)
            _players[i].Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Run(double seconds)
    {
        // The clock moves only after all games have stepped, so they see the same time within a
        // frame. A positive length runs at least one frame; zero runs none.
        for (var end = _time + seconds; _time < end; _time += 1 / 60.0)
        {
            foreach (var player in _players)
                player.Game.Step();
        }
    }

    /// <summary>A new player, connected and in the lobby.</summary>
    protected TestPlayer AddPlayer()
    {
        var player = new TestPlayer(this);
        // Listed before connecting, because Run steps only listed games and the waits below need
        // this one to progress.
        _players.Add(player);
        Assert.True(player.Wait(done => NetplayManager.Instance!.Connect(done)));
        Assert.True(player.Wait(done => NetplayManager.Instance!.JoinLobby(TestLobby, done)));
        return player;
    }

    protected sealed class TestPlayer : IDisposable
    {
        private readonly RoomTest _test;

        public TestPlayer(RoomTest test)
        {
            _test = test;
            Game = test._open();
            Transport = test._network.CreateTransport();
            Game.Game.Web.Transport = new NoServerTransport();
            Netplay.Use(Transport);
            new GameObject("rooms").Add<NetplayManager>();
            Netplay.Objects.AcceptsFromPeer = (_, _) => true;
        }

        public TestGame Game { get; }
        public InProcessNetwork.Transport Transport { get; }

        public void Dispose() => Game.Dispose();

        public T Do<T>(Func<T> action)
        {
            using var _ = Game.Game.Enter();
            return action();
        }

        /// <summary>
        /// The returned 0 binds the lambda to the generic overload; without it, this method would
        /// call itself endlessly.
        /// </summary>
        public void Do(Action action) => Do(() =>
        {
            action();
            return 0;
        });

        /// <summary>Starts an operation and steps all games until it completes.</summary>
        public bool Wait(Action<Action<bool>> start)
        {
            // Null means no answer yet, while false is a completed failure and is returned. After
            // 100 rounds of 0.1, about ten simulated seconds, the wait throws.
            bool? answer = null;
            Do(() => start(success => answer = success));
            for (var i = 0; i < 100 && answer is null; i++)
                _test.Run(0.1);
            return answer ?? throw new TimeoutException("The operation did not complete.");
        }

        public void Create(string name, Dictionary<string, object?> properties) =>
            Assert.True(Wait(done => NetplayManager.Instance!.CreateRoom(name, properties, 3, TestLobby, done)));

        public void Join(string name, string password = "") =>
            Assert.True(Wait(done => NetplayManager.Instance!.JoinRoom(name, done, password)));
    }

    /// <summary>Reports a network connection but fails every request.</summary>
    private sealed class NoServerTransport : IHttpTransport
    {
        public bool IsConnected => true;
        public WebReply Send(WebRequest request, CancellationToken aborted) => WebReply.NoConnection("no server");
    }
}
