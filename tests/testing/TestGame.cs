using System.Numerics;
using System.Reflection;
using Orvane.Apps;
using Orvane.Engine;

namespace Orvane.Testing;

/// <summary>
/// A game that moves only when the test says so: the same steps always give the same frames. Two may live in one test. An error that
/// the game logs fails the test, unless it was expected.
/// </summary>
public sealed class TestGame : IDisposable
{
    private const double FrameLength = 1 / 60.0;

    private static readonly Lazy<Package> Content =
        new(() => Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")));

    private readonly List<string> _errors = [];
    private readonly Game.Entry _entry;

    private TestGame(Package content, int seed, DateTime? date, params Assembly[] code)
    {
        Game = new Game(new Library(new Code([typeof(FirstScene).Assembly, .. code]), content), seed, date);
        Game.Log.Written += (level, message) =>
        {
            if (level == LogLevel.Error)
                _errors.Add(message);
        };
        Hand = new Hand(Game);
        _entry = Game.Enter();
    }

    public Game Game { get; }
    public Hand Hand { get; }

    /// <summary>Errors that the game has logged. A test that expects one clears the list.</summary>
    public IList<string> Errors => _errors;

    /// <summary>The real game from its first frame on. Content that the test adds may name types of the given assembly.</summary>
    public static TestGame Start(int seed = 7, DateTime? date = null, Assembly? code = null)
    {
        var test = new TestGame(Content.Value, seed, date, code is null ? [] : [code]);
        test.Game.Scene.Load(FirstScene.Build);
        return test;
    }

    /// <summary>An empty scene with all of the game's content at hand.</summary>
    public static TestGame Empty(int seed = 7, DateTime? date = null) => new(Content.Value, seed, date);

    /// <summary>An empty scene with the given content alone, which may name types of the given assemblies.</summary>
    public static TestGame With(Package content, params Assembly[] code) => new(content, seed: 7, date: null, code);

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Game.Step(FrameLength);
    }

    public void Run(double seconds) => Step((int)Math.Ceiling(seconds / FrameLength - 1e-9));

    /// <summary>Steps until the condition holds; fails the test when it does not within the given frames.</summary>
    public void RunUntil(Func<bool> condition, int frames = 600)
    {
        for (var i = 0; i < frames; i++)
        {
            if (condition())
                return;
            Step();
        }
        if (!condition())
            throw new TimeoutException($"Nothing came of it within {frames} frames. On the screen: {string.Join(" | ", Hand.Texts())}");
    }

    public GameObject Open(string template) => Game.Library.Load<Template>(template).Make();

    public void Tap(string name, int times = 1)
    {
        for (var i = 0; i < times; i++)
            Act(Hand.Tap(name));
    }

    public void Drag(Vector2 from, Vector2 to, double seconds = 0.2) => Act(Hand.Drag(from, to, seconds));

    public void Back() => Act(Hand.Back());

    public bool Shows(string text) => Hand.Texts().Any(shown => shown.Contains(text, StringComparison.Ordinal));

    public void Dispose()
    {
        Game.Dispose();
        _entry.Dispose();
        if (_errors.Count > 0)
            throw new InvalidOperationException("The game logged errors:\n" + string.Join('\n', _errors));
    }

    /// <summary>Steps through an act of the hand.</summary>
    public void Act(IEnumerable<int> frames)
    {
        foreach (var _ in frames)
            Step();
    }
}
