namespace Orvane.Engine;

/// <summary>
/// Plays the states of a controller on this object and the parts below it. Layers run side by side, one state each; a state takes its
/// parts from how they stand at rest, and its end stays until another one is played or the animator is switched off.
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

    /// <summary>The clock that the states follow: real time in popups.</summary>
    public Clock Clock { get; set; }

    /// <summary>What plays by itself whenever the animator is switched on; empty for nothing.</summary>
    public string StartState { get; set; } = "";

    /// <summary>The state that was played last on the first layer; empty before.</summary>
    public string State => _layers is [{ State: { } state }, ..] ? state : "";

    /// <summary>
    /// How often the state of the first layer has run through. It goes on past 1 after the end. A state that the controller lacks is
    /// past its end at once, so that nobody waits for it in vain.
    /// </summary>
    public double NormalizedTime => _layers is [{ } layer, ..] ? layer.NormalizedTime : 0;

    /// <summary>Plays a state from its beginning. The state that already runs goes on, unless it is to restart.</summary>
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

    /// <summary>Plays the state that waits for this trigger.</summary>
    public void SetTrigger(string trigger)
    {
        if (Controller.IsAlive() && Controller.FindByTrigger(trigger) is { } state)
            Play(state.Name, restart: true);
    }

    /// <summary>Ends all states and puts the parts back to rest.</summary>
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
        // Whoever is switched on or off by a state may play another one.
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

        public double NormalizedTime => _state is null ? double.PositiveInfinity : _state.Seconds > 0 ? _elapsed / _state.Seconds : 1 + _elapsed;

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
            // An end is shown once; from then on others may move the parts.
            _isShown = !_state.IsLoop && time == _state.Seconds;
        }
    }
}
