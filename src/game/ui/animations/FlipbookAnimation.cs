namespace Orvane;

/// <summary>
/// Plays the motions of the character below it by their names, one after another. Whoever waits for the end of a motion always hears
/// of it: also when the character has no such motion.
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

    /// <summary>Holds the change between two motions.</summary>
    public bool stopAlternate;

    /// <summary>A cat of the garden was tapped and has stopped; the garden decides how it goes on.</summary>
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

    /// <summary>Looks for the character. Until there is one, every call looks again.</summary>
    /// <param name="frameInitial">Where motions that are played by name begin; -1 for their beginning.</param>
    /// <param name="rateTime">How fast they play; 0 as usual.</param>
    public void Initialize(int frameInitial, float rateTime)
    {
        _frameInitial = frameInitial;
        _rateTime = rateTime;
        if (!_flipbookRoot.IsAlive())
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

    public bool IsPlay(string name) => GetIndex(name) is >= 0 and var index && _flipbook is { IsPlaying: true } player && player.Current == index;

    public int GetIndex(string name) => IsReady() ? _animationIndex.GetValueOrDefault(name, -1) : -1;

    /// <summary>The frame of a label in a motion, -1 without one.</summary>
    public int GetLabelFrame(string animationName, string labelName) =>
        GetIndex(animationName) is >= 0 and var index ? _flipbook!.Motions[index].FrameOf(labelName) : -1;

    /// <summary>Plays a motion, unless it runs already, and forgets what was to follow.</summary>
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
        // A motion that is missing, or runs already without an end, would never call back.
        var willEnd = Contains(param.name) && !(IsPlay(param.name) && _flipbook!.IsEndless);
        if (willEnd)
            _onFinishedPlayStack.Push(onFinishedPlay);
        Play(param, clearNextAnimation: true);
        if (!willEnd)
            onFinishedPlay();
        return this;
    }

    /// <summary>Lets another motion follow what plays now and what waits already.</summary>
    public FlipbookAnimation Next(string name, bool loop) => Next(new AnimationParameter(name, loop));

    public FlipbookAnimation Next(AnimationParameter param)
    {
        _nextAnimations.Add(param);
        return this;
    }

    /// <summary>Changes between two motions for ever; each is announced before it plays. An endless one alone just plays.</summary>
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

    /// <summary>The player has tapped this cat.</summary>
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
        if (!_initialized || !_flipbook.IsAlive())
            Initialize(_frameInitial, _rateTime);
        return _initialized;
    }

    private void OnFinishedPlay()
    {
        // Who is called may play the next motion, and wait for its end.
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
            yield return Wait.Seconds(_flipbook is { } player ? player.SecondsPerFrame * (player.LastFrame - player.FirstFrame + 1) * rounds : 0);
            (now, then) = (then, now);
        }
    }
}
