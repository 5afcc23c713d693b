namespace Orvane.Engine;

/// <summary>
/// Plays the states of a controller on this object and its descendants. Layers run in parallel, one state each. A state animates
/// relative to the rest values and holds its last values until another state is played or the animator is disabled.
/// </summary>
public sealed class Animator : Component
{
    private readonly List<Layer> _layers = [];
    private readonly List<AnimatedPart> _parts = [];
    private AnimatorController? _controller;

    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            if (_controller == value)
                return;
            Stop();
            _controller = value;
        }
    }

    /// <summary>The clock that the states follow. Popups use real time.</summary>
    public Clock Clock { get; set; }

    /// <summary>The state that starts when the animator is enabled, or empty.</summary>
    public string StartState { get; set; } = "";

    /// <summary>The most recently played state of the first layer, or empty.</summary>
    public string State => _layers is [{ State: { } state }, ..] ? state : "";

    /// <summary>
    /// Elapsed time of the first layer's state divided by its length. It keeps growing past 1. It is infinite for a state that
    /// the controller lacks, so that code waiting for the end does not hang.
    /// </summary>
    public double NormalizedTime => _layers is [{ } layer, ..] ? layer.NormalizedTime : 0;

    /// <summary>Whether a state that does not loop has yet to reach its end.</summary>
    internal bool IsInTransition => _layers.Exists(layer => layer.IsTransition);

    /// <summary>Plays a state from its start. A state that is already playing continues unless <paramref name="restart"/> is set.</summary>
    public void Play(string state, int layer = 0, bool restart = false)
    {
        while (_layers.Count <= layer)
            _layers.Add(new Layer());
        var target = _layers[layer];
        if (target.State == state && !restart)
            return;

        foreach (var (part, _) in target.Tracks)
            part.Restore();
        target.Begin(state, this);
    }

    /// <summary>Plays the state that has this trigger.</summary>
    public void SetTrigger(string trigger)
    {
        if (Controller.IsAlive() && Controller.FindByTrigger(trigger) is { } state)
            Play(state.Name, restart: true);
    }

    /// <summary>Stops all states and restores the rest values.</summary>
    public void Stop()
    {
        _layers.Clear();
        foreach (var part in _parts)
            part.Restore();
        _parts.Clear();
    }

    protected override void OnEnabled()
    {
        if (_layers.Count == 0 && StartState.Length > 0)
            Play(StartState);
    }

    protected override void OnAnimate()
    {
        // Indexed loop: an object that a state activates or deactivates may play another state.
        for (var i = 0; i < _layers.Count; i++)
            _layers[i].Advance(Time.Now(Clock));
    }

    protected override void OnDisabled() => Stop();

    private AnimatedPart? PartOf(Track track)
    {
        var target = track.Part.Length == 0 ? Object
            : track.Part.Contains('/', StringComparison.Ordinal) ? Object.Find(track.Part)
            : Object.FindDescendant(track.Part);
        if (target is null)
            return null;
        var part = _parts.Find(part => part.Target == target && part.Channel == track.Channel);
        if (part is null)
            _parts.Add(part = new AnimatedPart(target, track.Channel));
        return part;
    }

    private sealed class Layer
    {
        private AnimatorState? _state;
        private double _start;
        private double _elapsed;
        private bool _isShown;

        public string? State { get; private set; }
        public List<(AnimatedPart Part, Track Track)> Tracks { get; } = [];

        public double NormalizedTime =>
            _state is null ? double.PositiveInfinity : _state.Seconds > 0 ? _elapsed / _state.Seconds : 1 + _elapsed;

        public bool IsTransition => _state is { IsLoop: false } && NormalizedTime <= 1;

        public void Begin(string state, Animator animator)
        {
            State = state;
            _state = animator.Controller.IsAlive() ? animator.Controller.Find(state) : null;
            _start = animator.Time.Now(animator.Clock);
            _elapsed = 0;
            Tracks.Clear();
            foreach (var track in _state?.Tracks ?? [])
            {
                if (animator.PartOf(track) is { } part)
                    Tracks.Add((part, track));
            }
            Show();
        }

        public void Advance(double now)
        {
            _elapsed = now - _start;
            if (!_isShown)
                Show();
        }

        private void Show()
        {
            if (_state is null)
                return;
            var time = _state.IsLoop && _state.Seconds > 0 ? _elapsed % _state.Seconds : Math.Min(_elapsed, _state.Seconds);
            foreach (var (part, track) in Tracks)
            {
                if (part.Target.IsAlive())
                    part.Apply(track, time);
            }
            // The final values are applied once; after that other code may move the parts.
            _isShown = !_state.IsLoop && time == _state.Seconds;
        }
    }
}
