namespace Orvane.Engine;

/// <summary>The objects of a running game. Dispatches their per-frame callbacks.</summary>
public sealed class Scene
{
    private readonly Game _game;
    private readonly CallList _firstFrames = new(component => component.RunFirstFrame());
    private readonly CallList _steps = new(component => component.RunStep());
    private readonly CallList _frames = new(component => component.RunFrame());
    private readonly CallList _animations = new(component => component.RunAnimate());
    private readonly CallList _lates = new(component => component.RunLate());
    private readonly List<(GameObject Object, double Time, Clock Clock)> _pendingDestroys = [];
    private Action? _build;
    private bool _isReloading;
    private int _lastId;

    internal Scene(Game game)
    {
        _game = game;
        Root = new GameObject(game);
    }

    /// <summary>The ancestor of every other object. It is always active.</summary>
    public GameObject Root { get; }

    /// <summary>Runs the function that builds the initial objects, and keeps it for reloads.</summary>
    public void Load(Action build)
    {
        _build = build;
        build();
    }

    /// <summary>At the start of the next frame, destroys all objects that are not persistent and builds the initial ones again.</summary>
    public void Reload() => _isReloading = true;

    /// <summary>The first active object of this name, depth first.</summary>
    public GameObject? Find(string name) => Root.FindDescendant(name, activeOnly: true);

    /// <summary>The first live component of the type on an active object.</summary>
    public T? Find<T>()
        where T : class => Root.InChildren<T>();

    public List<GameObject> WithTag(string tag)
    {
        var found = new List<GameObject>();
        Collect(Root);
        return found;

        void Collect(GameObject parent)
        {
            foreach (var child in parent.Children)
            {
                if (!child.IsActive)
                    continue;
                if (child.Tag == tag)
                    found.Add(child);
                Collect(child);
            }
        }
    }

    internal int NextId() => ++_lastId;

    internal void DestroyLater(GameObject target, double seconds, Clock clock) =>
        _pendingDestroys.Add((target, _game.Time.Now(clock) + seconds, clock));

    internal void BeginFrame()
    {
        if (_isReloading)
        {
            _isReloading = false;
            Root.DestroyChildren(except: child => child.IsPersistent);
            _build?.Invoke();
        }

        for (var i = _pendingDestroys.Count - 1; i >= 0; i--)
        {
            var (target, time, clock) = _pendingDestroys[i];
            if (target.IsAlive() && _game.Time.Now(clock) < time)
                continue;
            _pendingDestroys.RemoveAt(i);
            target.Destroy();
        }
    }

    internal void RunStep()
    {
        _firstFrames.RunOnce();
        _steps.Run();
    }

    internal void RunFrame()
    {
        _firstFrames.RunOnce();
        _frames.Run();
    }

    internal void RunAnimations() => _animations.Run();

    internal void RunLate()
    {
        _firstFrames.RunOnce();
        _lates.Run();
    }

    internal void Register(Component component, Callbacks callbacks)
    {
        if (!component.HadFirstFrame && (callbacks & Callbacks.FirstFrame) != 0)
            _firstFrames.Add(component);
        if ((callbacks & Callbacks.Step) != 0)
            _steps.Add(component);
        if ((callbacks & Callbacks.Frame) != 0)
            _frames.Add(component);
        if ((callbacks & Callbacks.Animate) != 0)
            _animations.Add(component);
        if ((callbacks & Callbacks.Late) != 0)
            _lates.Add(component);
    }

    internal void Unregister(Component component, Callbacks callbacks)
    {
        if (!component.HadFirstFrame && (callbacks & Callbacks.FirstFrame) != 0)
            _firstFrames.Remove(component);
        if ((callbacks & Callbacks.Step) != 0)
            _steps.Remove(component);
        if ((callbacks & Callbacks.Frame) != 0)
            _frames.Remove(component);
        if ((callbacks & Callbacks.Animate) != 0)
            _animations.Remove(component);
        if ((callbacks & Callbacks.Late) != 0)
            _lates.Remove(component);
    }

    /// <summary>Components in the order in which they were added. They may be added and removed during a run.</summary>
    private sealed class CallList(Action<Component> call)
    {
        private readonly List<Component?> _components = [];
        private int _running;
        private bool _hasGaps;

        public void Add(Component component) => _components.Add(component);

        public void Remove(Component component)
        {
            var index = _components.IndexOf(component);
            if (index < 0)
                return;
            if (_running == 0)
            {
                _components.RemoveAt(index);
                return;
            }
            _components[index] = null;
            _hasGaps = true;
        }

        /// <summary>Calls the current components. Those added during the run are called in the next one.</summary>
        public void Run()
        {
            _running++;
            var count = _components.Count;
            for (var i = 0; i < count; i++)
            {
                if (_components[i] is { } component)
                    Call(component);
            }
            _running--;
            if (_running == 0 && _hasGaps)
            {
                _components.RemoveAll(component => component is null);
                _hasGaps = false;
            }
        }

        /// <summary>Calls all components, including those added during the run, and empties the list.</summary>
        public void RunOnce()
        {
            if (_components.Count == 0)
                return;
            for (var i = 0; i < _components.Count; i++)
            {
                if (_components[i] is not { } component)
                    continue;
                _components[i] = null;
                Call(component);
            }
            _components.Clear();
        }

        private void Call(Component component)
        {
            try
            {
                call(component);
            }
            catch (Exception error)
            {
                component.Game.Log.Error($"{component} failed in a frame.", error);
            }
        }
    }
}
