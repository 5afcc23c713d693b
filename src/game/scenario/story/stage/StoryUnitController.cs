using System.Numerics;
using Orvane.Battles;

namespace Orvane.Stories;

/// <summary>Drives the animation of an actor or a prop. A motion cannot interrupt a running one of higher priority.</summary>
public sealed class StoryUnitController : UnitControllerBase
{
    public const int InitialPriority = 0;
    public const string OnActionName = "action";
    public const string NoAnimation = "none";

    private readonly FlipbookAnimation _animation = null!;
    private readonly Sensor? _objectTriggerRange;

    /// <summary>Shown instead of the character in strike mode, if <see cref="isStrikeMode"/> is set.</summary>
    private readonly WorldPicture? _spriteRenderer;

    private readonly bool isStrikeMode;
    private FlipbookReference? _ssRefs;
    private string[] _noFlippers = [];
    private int _priority;
    private string _nextIdle = "";
    private Action<int>? _onAction;
    private int _actionCount;

    /// <summary>The character, or null if it could not be created.</summary>
    public SpritePlayer? Flipbook => _animation.Flipbook;

    /// <summary>Senses props. Props have none themselves.</summary>
    public Sensor? ObjectTriggerRange => _objectTriggerRange;

    public override Vector3 BasementPosition => Flipbook?.Part("position_hp")?.Object.Position ?? Vector3.Zero;

    /// <summary>Whether any motion of the character has an action event.</summary>
    public static bool HasAction(SpritePlayer player) => player.Skin?.Rig.HasEvent(OnActionName) ?? false;

    /// <summary>Adds a component to each of the named parts that the character has. The components end with the character.</summary>
    public List<T> AddComponent<T>(IEnumerable<string> partNames)
        where T : Component =>
        [.. partNames.Select(name => Flipbook?.Part(name)).OfType<SpritePart>().Select(part => part.Object.Add<T>())];

    /// <param name="reference">The character to show.</param>
    /// <param name="noFlippers">The parts that never appear mirrored.</param>
    public void Initialize(FlipbookReference? reference, string[] noFlippers)
    {
        (_ssRefs, _noFlippers) = (reference, noFlippers);
        Initialize();
    }

    public override void Initialize() => TryCreateFlipbook();

    /// <summary>Creates the character unless it exists already.</summary>
    public void TryCreateFlipbook()
    {
        if (Flipbook is not null || _ssRefs?.Create(_animation.Object) is not { } player)
            return;
        player.EventPassed = Callback;
        FlipbookHelper.Bind(_animation.Object, player);
        PlayIdleMotion();
    }

    /// <summary>An empty name keeps the current choice.</summary>
    public void SetNextIdle(string motion) => _nextIdle = motion.Length > 0 ? motion : _nextIdle;

    public void ClearNextIdle() => _nextIdle = "";

    public void SetPriority(int priority) => _priority = priority;

    /// <summary>Also turns the character to the left.</summary>
    public void SetScale(float scale) => Flipper.LocalScale = new Vector3(scale);

    public void SetObjectTriggerRange(float radius) => _objectTriggerRange!.Collider2D.Radius = radius;

    public void HideMagicCastBg() => (Flipbook?.Part("magic_num_bg") ?? Flipbook?.Part("cast_num_bg"))?.IsHidden = true;

    public override void Flip(bool reverse)
    {
        base.Flip(reverse);
        _animation.Object.Get<FlipbookFlipper>()?.Flip(reverse, isForce: false);
        foreach (var name in _noFlippers)
            Flipbook?.Part(name)?.IsMirrored = _animation.Object.Scale.X < 0;
    }

    public override bool PlayIdleMotion() => TryPlayMotion(_nextIdle.Length > 0 ? _nextIdle : "idle", priority: 0, loop: true);
    public override bool PlayWalkMotion() => TryPlayMotion("walk", priority: 0, loop: true);
    public override bool PlayGladMotion() => TryPlayMotion("glad", priority: 0, loop: true);
    public override bool PlayCastingShotMotion() => TryPlayMotion("magic_cast", priority: 0, loop: true);
    public override bool PlayAppearMotion(Action? onFinishedPlay) => TryPlayMotion("appear", priority: 10, onFinishedPlay);
    public override bool PlayDamagedMotion(Action? onFinishedPlay = null) => TryPlayMotion("damage", priority: 1, onFinishedPlay);
    public override bool PlayShotMotion(Action? onFinishedPlay) => TryPlayMotion("magic", priority: 2, onFinishedPlay);

    public override bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay) =>
        PlayWithActions("attack", priority: 2, onAction, onFinishedPlay);

    public override bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay)
    {
        if (motionName != NoAnimation)
            return PlayWithActions(motionName, priority: 3, onAction, onFinishedPlay);
        onAction?.Invoke(0);
        onFinishedPlay?.Invoke();
        return false;
    }

    /// <summary>Returns whether the motion started.</summary>
    public bool TryPlayMotion(string name, int priority, bool loop)
    {
        if (!MayInterrupt(priority))
            return false;
        _priority = priority;
        return !_animation.IsPlay(name) && Flipbook!.Play(name, loop ? FlipbookAnimation.PlayLoop : FlipbookAnimation.PlayAtOnce);
    }

    /// <summary>Plays a motion once. The callback runs at its end, or at once if the motion is refused or missing.</summary>
    public bool TryPlayMotion(string name, int priority, Action? onFinishedPlay)
    {
        if (!MayInterrupt(priority) || !_animation.Contains(name) || _animation.IsPlay(name))
        {
            onFinishedPlay?.Invoke();
            return false;
        }
        _priority = priority;
        _animation.Play(name, onFinishedPlay ?? (() => PlayIdleMotion()));
        return true;
    }

    public override void SwitchStrikeMode(bool o)
    {
        if (!isStrikeMode)
            return;
        _animation.Object.ActiveSelf = !o;
        _spriteRenderer?.Object.ActiveSelf = o;
    }

    public override void SetSprite(Sprite? sprite) => _spriteRenderer?.Sprite = sprite;

    /// <summary>What stands lower on the stage is drawn in front.</summary>
    protected override void OnLate() => Object.Position = Object.Position with { Z = Object.Position.Y };

    private bool MayInterrupt(int priority)
    {
        if (Flipbook is { } player)
            return priority >= _priority || !player.IsPlaying;
        Game.Log.Warning("failed playing motion : ");
        return false;
    }

    /// <summary>A motion without action events calls <paramref name="onAction"/> once, at its end.</summary>
    private bool PlayWithActions(string name, int priority, Action<int>? onAction, Action? onFinishedPlay)
    {
        _actionCount = 0;
        var hasStarted = TryPlayMotion(name, priority, () =>
        {
            if (_actionCount == 0)
                _onAction?.Invoke(0);
            _onAction = null;
            onFinishedPlay?.Invoke();
        });
        if (hasStarted)
            _onAction = onAction;
        return hasStarted;
    }

    private void Callback(string text)
    {
        if (text.Contains(OnActionName, StringComparison.Ordinal))
            _onAction?.Invoke(_actionCount++);
    }
}
