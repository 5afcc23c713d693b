namespace Orvane;

/// <summary>
/// Plays and queues the motions of a child character by name. A completion callback is always invoked, even if the character has
/// no such motion.
/// </summary>
public sealed partial class FlipbookAnimation : Component
{
    public const int PlayAtOnce = 1;
    public const int PlayLoop = 0;

    private static readonly Local<Signal<FlipbookAnimation>> Pressed = new(() => new Signal<FlipbookAnimation>());

    private readonly List<AnimationParameter> _nextAnimations = [];
    private readonly Stack<Action> _onFinishedPlayStack = [];
    private Dictionary<string, int> _animationIndex = [];
    private SpritePlayer? _flipbook;
    private GameObject? _flipbookRoot;
    private int _frameInitial = -1;
    private float _rateTime;
    private bool _initialized;
    private Routine? _alternation;

    /// <summary>Pauses <see cref="PlayAlternately"/>.</summary>
    public bool stopAlternate;

    /// <summary>Raised when a garden cat is tapped and has stopped; the garden chooses its next motion.</summary>
    public static Signal<FlipbookAnimation> PressedParty => Pressed.Value;

    public SpritePlayer? Flipbook
    {
        get => _flipbook;
        set
        {
            _flipbook = value;
            _flipbookRoot = value?.Object;
            _initialized = false;
        }
    }

    /// <summary>Finds the character among the children. Until one is found, every method retries.</summary>
    /// <param name="frameInitial">Start frame for motions played by name, or -1 for the first frame.</param>
    /// <param name="rateTime">Playback speed, or 0 for the default.</param>
    public void Initialize(int frameInitial, float rateTime)
    {
        _frameInitial = frameInitial;
        _rateTime = rateTime;
        if (!_flipbookRoot.IsAlive() || !_flipbookRoot.IsWithin(Object))
            _flipbookRoot = Object;
        _flipbook = _flipbookRoot.InChildren<SpritePlayer>(includeInactive: true);
        _initialized = _flipbook is not null;
        if (_flipbook is null)
            return;

        _animationIndex = [];
        for (var i = 0; i < _flipbook.Motions.Count; i++)
            _animationIndex[_flipbook.Motions[i].Name] = i;
        _flipbook.Ended = OnFinishedPlay;
    }

    public bool Contains(string name) => GetIndex(name) >= 0;

    public bool IsPlay(string name) =>
        GetIndex(name) is >= 0 and var index && _flipbook is { IsPlaying: true } player && player.Current == index;

    public int GetIndex(string name) => IsReady() ? _animationIndex.GetValueOrDefault(name, -1) : -1;

    /// <summary>The frame of a label in a motion, or -1 if there is no such label.</summary>
    public int GetLabelFrame(string animationName, string labelName) =>
        GetIndex(animationName) is >= 0 and var index ? _flipbook!.Motions[index].FrameOf(labelName) : -1;

    /// <summary>Plays a motion unless it is already playing, and clears the queue.</summary>
    public FlipbookAnimation Play(string name, bool loop, int times) => Play(
        new AnimationParameter(name, loop ? PlayLoop : times, _frameInitial, _rateTime), clearNextAnimation: true);

    public FlipbookAnimation Play(AnimationParameter param, bool clearNextAnimation)
    {
        if (!IsReady())
            return this;
        if (GetIndex(param.name) is >= 0 and var index)
        {
            _flipbook!.Play(
                index, param.TimesPlay, param.FrameInitial, param.RateTime,
                param.LabelStart, param.FrameOffsetStart, param.LabelEnd, param.FrameOffsetEnd);
        }
        if (clearNextAnimation)
            _nextAnimations.Clear();
        return this;
    }

    /// <summary>Plays a motion once and calls back at its end.</summary>
    public FlipbookAnimation Play(string name, Action onFinishedPlay) =>
        Play(new AnimationParameter(name, loop: false) { FrameInitial = _frameInitial, RateTime = _rateTime }, onFinishedPlay);

    /// <inheritdoc cref="Play(string, Action)"/>
    public FlipbookAnimation Play(AnimationParameter param, Action onFinishedPlay)
    {
        // A missing motion, or one that is already looping, would never finish.
        var willEnd = Contains(param.name) && !(IsPlay(param.name) && _flipbook!.IsEndless);
        if (willEnd)
            _onFinishedPlayStack.Push(onFinishedPlay);
        Play(param, clearNextAnimation: true);
        if (!willEnd)
            onFinishedPlay();
        return this;
    }

    /// <summary>Appends a motion to the queue.</summary>
    public FlipbookAnimation Next(string name, bool loop) => Next(new AnimationParameter(name, loop));

    public FlipbookAnimation Next(AnimationParameter param)
    {
        _nextAnimations.Add(param);
        return this;
    }

    /// <summary>
    /// Alternates between two motions, invoking each one's action before it plays. If either is endless, just loops the first.
    /// </summary>
    public void PlayAlternately(
        AnimationParameter param1, AnimationParameter param2,
        Action<AnimationParameter>? actionForParam1, Action<AnimationParameter>? actionForParam2, bool startRandomly)
    {
        _alternation?.Stop();
        if (param1.TimesPlay > 0 && param2.TimesPlay > 0)
            _alternation = Start(Alternate((param1, actionForParam1), (param2, actionForParam2), startRandomly));
        else
            Play(param1.name, loop: true, PlayLoop);
    }

    /// <summary>Stops the cat and raises <see cref="PressedParty"/>.</summary>
    public void OnPressedParty()
    {
        if (!IsReady())
            return;
        _flipbook!.Stop();
        _alternation?.Stop();
        stopAlternate = true;
        PressedParty.Invoke(this);
    }

    private bool IsReady()
    {
        if (!_initialized || !_flipbook.IsAlive() || !_flipbook.Object.IsWithin(Object))
            Initialize(_frameInitial, _rateTime);
        return _initialized;
    }

    private void OnFinishedPlay()
    {
        // Copied first, because a callback may start another motion with its own callback.
        var finished = _onFinishedPlayStack.ToArray();
        _onFinishedPlayStack.Clear();
        foreach (var action in finished)
            action();

        if (_nextAnimations.Count == 0 || _flipbook is not { IsPlaying: false })
            return;
        var next = _nextAnimations[0];
        _nextAnimations.RemoveAt(0);
        Play(next, clearNextAnimation: false);
    }

    private IEnumerator<Wait> Alternate(
        (AnimationParameter Param, Action<AnimationParameter>? Announce) now,
        (AnimationParameter Param, Action<AnimationParameter>? Announce) then,
        bool startRandomly)
    {
        if (startRandomly && Game.Random.Next(0, 10) > 2)
            (now, then) = (then, now);
        while (stopAlternate)
            yield return Wait.Seconds(0.1);
        while (!stopAlternate)
        {
            now.Announce?.Invoke(now.Param);
            Play(now.Param, clearNextAnimation: true);
            var rounds = Math.Max(1, now.Param.TimesPlay);
            yield return Wait.Seconds(_flipbook is { } player
                ? player.SecondsPerFrame * (player.LastFrame - player.FirstFrame + 1) * rounds
                : 0);
            (now, then) = (then, now);
        }
    }
}
