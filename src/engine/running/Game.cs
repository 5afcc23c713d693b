namespace Orvane.Engine;

/// <summary>
/// One running game. All mutable state belongs to this object, so several games can run in one process, each stepped by its own
/// host: a window, a tour or a test.
/// </summary>
public sealed class Game : IDisposable
{
    [ThreadStatic]
    private static Game? _current;

    private readonly List<Action>[] _phases = [.. Enum.GetValues<Phase>().Select(_ => new List<Action>())];
    private readonly bool _isDataExternal;
    private bool _wasPaused;
    private object?[] _locals = new object?[64];

    /// <param name="data">The folder for saved data, or null for a temporary one that is deleted with the game.</param>
    public Game(Library library, int seed = 0, DateTime? date = null, Folder? data = null)
    {
        using var _ = Enter();
        Library = library;
        _isDataExternal = data is not null;
        Data = data ?? new Folder(Path.Combine(Path.GetTempPath(), $"milfio-{Guid.NewGuid():N}"));
        Preferences = new Preferences(Data.Subfolder("preferences"), Log);
        Web = new Web(this);
        Random = new Random(seed);
        Time = new Time(date ?? new DateTime(2026, 4, 1, 9, 0, 0, DateTimeKind.Local));
        Routines = new Routines(this);
        Input = new Input();
        Scene = new Scene(this);
        Events = new EventSystem(this);
        Drawing = new Drawing(this);
        Layout = new Layout(this);
        During(Phase.Layout, Layout.Run);
        During(Phase.Arrivals, UpdatePause);
        Physics = new Physics(this);
    }

    /// <summary>The game that is running on this thread.</summary>
    public static Game Current => _current ?? throw new InvalidOperationException("No game is running on this thread.");

    public Log Log { get; } = new();
    public Library Library { get; }
    public Random Random { get; }
    public Time Time { get; }
    public Routines Routines { get; }
    public Scene Scene { get; }
    public Input Input { get; }
    public EventSystem Events { get; }
    public Drawing Drawing { get; }
    public Physics Physics { get; }
    public Sound Sound { get; } = new();
    public Jobs Jobs { get; } = new();
    public FrameRate FrameRate { get; } = new();
    public Web Web { get; }

    /// <summary>Set by the host.</summary>
    public IDevice Device { get; set; } = new NoDevice();

    /// <summary>The folder for persistent data.</summary>
    public Folder Data { get; }
    public Preferences Preferences { get; }

    /// <summary>Whether the window is hidden. The game keeps running, muted. Set by the host.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Raised with the new value when <see cref="IsPaused"/> changes.</summary>
    public Signal<bool> PauseChanged { get; } = new();

    internal Layout Layout { get; }

    /// <summary>True after <see cref="Quit"/>; the host then stops stepping the game.</summary>
    public bool IsOver { get; private set; }

    public void Quit() => IsOver = true;

    /// <summary>Runs the action in this phase of every frame (in <see cref="Phase.Step"/>: of every physics step).</summary>
    public void During(Phase phase, Action action) => _phases[(int)phase].Add(action);

    /// <summary>Makes this the thread's current game until the result is disposed. For hosts and tests, not for game code.</summary>
    public Entry Enter() => new(this);

    /// <summary>Advances the game by one frame of the given real duration.</summary>
    public void Step(double seconds)
    {
        using var _ = Enter();
        Time.BeginFrame(seconds);
        Scene.BeginFrame();

        Input.BeginFrame();
        Run(Phase.Input);
        Jobs.Deliver(Log);
        Run(Phase.Arrivals);
        Events.Deliver();
        Run(Phase.Events);

        while (Time.TakeStep())
        {
            Scene.RunStep();
            Run(Phase.Step);
            Routines.RunAfterStep();
        }

        Scene.RunFrame();
        Run(Phase.Frame);
        Routines.Run();
        Run(Phase.Tweens);
        Scene.RunAnimations();
        Run(Phase.Animations);
        Scene.RunLate();
        Run(Phase.Late);
        Run(Phase.Layout);
    }

    public void Dispose()
    {
        using var _ = Enter();
        Scene.Root.Destroy();
        Routines.StopAll();
        foreach (var local in _locals)
            (local as IDisposable)?.Dispose();
        _locals = [];
        Library.Dispose();
        if (!_isDataExternal)
            Data.Delete();
    }

    internal ref object? LocalAt(int index)
    {
        if (index >= _locals.Length)
            Array.Resize(ref _locals, Math.Max(index + 1, _locals.Length * 2));
        return ref _locals[index];
    }

    private void Run(Phase phase)
    {
        var actions = _phases[(int)phase];
        for (var i = 0; i < actions.Count; i++)
        {
            try
            {
                actions[i]();
            }
            catch (Exception error)
            {
                Log.Error($"A callback of the phase {phase} failed.", error);
            }
        }
    }

    private void UpdatePause()
    {
        if (_wasPaused == IsPaused)
            return;
        _wasPaused = Sound.IsMuted = IsPaused;
        PauseChanged.Invoke(IsPaused);
    }

    public readonly struct Entry : IDisposable
    {
        private readonly Game? _before;

        internal Entry(Game game)
        {
            _before = _current;
            _current = game;
        }

        public void Dispose() => _current = _before;
    }
}
