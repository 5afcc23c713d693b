using System.Collections.Concurrent;
using System.Reflection;

namespace Orvane.Engine;

/// <summary>
/// A behaviour attached to a <see cref="GameObject"/>. Callbacks run in the order in which they are declared here. <see
/// cref="OnFirstFrame"/> runs just before the first step, frame or late callback, so the code that adds a component can configure
/// it first.
/// </summary>
public abstract class Component : IDestroyable
{
    private static readonly ConcurrentDictionary<Type, Callbacks> CallbacksOfTypes = [];

    private GameObject? _object;
    private bool _isEnabled = true;
    private bool _isRunning;
    private bool _isCreated;

    public GameObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} is not attached to an object.");
    public Game Game => Object.Game;
    public Time Time => Object.Game.Time;
    public bool IsDestroyed { get; private set; }

    /// <summary>Disabling stops the callbacks and the drawing of this component only.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value)
                return;
            _isEnabled = value;
            if (_object is { IsActive: true } && !IsDestroyed)
                Refresh();
        }
    }

    /// <summary>True while the component gets its callbacks: alive, enabled and on an active object.</summary>
    public bool IsRunning => _isRunning;

    internal bool HadFirstFrame { get; private set; }
    internal List<Routine>? Routines { get; set; }

    /// <summary>Starts a coroutine and runs it to its first wait. It stops when the object is deactivated or destroyed.</summary>
    public Routine Start(IEnumerator<Wait> routine) => Game.Routines.Start(routine, this);

    public void StopRoutines() => Game.Routines.StopAll(this);

    /// <summary>Calls the action after a delay, in the next frame at the earliest, unless the component is destroyed first.</summary>
    public void Call(Action action, double after = 0, Clock clock = Clock.Game) => Game.Routines.Call(action, after, clock, this);

    /// <summary>Cancels the delayed calls of the given action, or all of this component's if it is null.</summary>
    public void CancelCalls(Action? action = null) => Game.Routines.CancelCalls(this, action);

    /// <summary>Removes this component from its object.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        _object?.Detach(this);
        End();
    }

    public override string ToString() => $"{GetType().Name} of {_object?.Name ?? "no object"}";

    /// <summary>Called when the component is added, or on first activation if its object starts inactive.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnFirstFrame() { }
    protected virtual void OnStep() { }
    protected virtual void OnFrame() { }

    /// <summary>Called after the frame's coroutines and tweens, for animation.</summary>
    protected virtual void OnAnimate() { }
    protected virtual void OnLate() { }
    protected virtual void OnDisabled() { }
    protected virtual void OnDestroyed() { }

    internal void AttachTo(GameObject target)
    {
        _object = target;
        OnAttached();
    }

    /// <summary>Lets a widget set defaults, such as its size, before a template assigns its values.</summary>
    internal virtual void OnAttached() { }

    internal void RunFirstFrame()
    {
        HadFirstFrame = true;
        OnFirstFrame();
    }

    internal void RunStep() => OnStep();
    internal void RunFrame() => OnFrame();
    internal void RunAnimate() => OnAnimate();
    internal void RunLate() => OnLate();

    /// <summary>Calls <see cref="OnCreated"/> once.</summary>
    internal void Create()
    {
        if (_isCreated || IsDestroyed)
            return;
        _isCreated = true;
        Guard(static component => component.OnCreated(), nameof(OnCreated));
    }

    /// <summary>Calls <see cref="OnEnabled"/> or <see cref="OnDisabled"/> if the running state has changed.</summary>
    internal void Refresh()
    {
        var shouldRun = _isEnabled && !IsDestroyed && Object.IsActive;
        if (shouldRun == _isRunning)
            return;
        _isRunning = shouldRun;
        if (shouldRun)
        {
            Game.Scene.Register(this, CallbacksOf(GetType()));
            Guard(static component => component.OnEnabled(), nameof(OnEnabled));
        }
        else
        {
            Game.Scene.Unregister(this, CallbacksOf(GetType()));
            Guard(static component => component.OnDisabled(), nameof(OnDisabled));
        }
    }

    internal void End()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        Refresh();
        Game.Routines.StopAll(this);
        Game.Routines.CancelCalls(this, null);
        if (_isCreated)
            Guard(static component => component.OnDestroyed(), nameof(OnDestroyed));
    }

    private static Callbacks CallbacksOf(Type type) => CallbacksOfTypes.GetOrAdd(type, static type =>
        Overrides(type, nameof(OnFirstFrame), Callbacks.FirstFrame)
        | Overrides(type, nameof(OnStep), Callbacks.Step)
        | Overrides(type, nameof(OnFrame), Callbacks.Frame)
        | Overrides(type, nameof(OnAnimate), Callbacks.Animate)
        | Overrides(type, nameof(OnLate), Callbacks.Late));

    private static Callbacks Overrides(Type type, string name, Callbacks callback) =>
        type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType == typeof(Component)
            ? Callbacks.None
            : callback;

    private void Guard(Action<Component> callback, string name)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            Game.Log.Error($"{this} failed in {name}.", error);
        }
    }
}

/// <summary>The per-frame callbacks that a component type overrides.</summary>
[Flags]
internal enum Callbacks
{
    None = 0,
    FirstFrame = 1,
    Step = 2,
    Frame = 4,
    Animate = 8,
    Late = 16,
}
