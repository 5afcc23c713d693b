using System.Numerics;
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// Shows a unit as an animated character. A motion cannot interrupt one of higher priority. A motion's completion callback always
/// runs, even if it is interrupted or refused. The unit's owner chooses the motions and the other clients mirror them.
/// </summary>
public sealed class FlipbookUnitController : UnitController
{
    public const int InitialPriority = 1;

    /// <summary>A motion event whose text contains this triggers a hit.</summary>
    public const string OnActionName = "action";

    /// <summary>The motion event after which the character has disappeared.</summary>
    public const string GoneName = "gone";

    /// <summary>Name of a special motion that plays nothing and takes effect at once.</summary>
    public const string NoAnimation = "none";

    private const int DamagedPriority = 1;
    private const double EndDuration = 1.2;
    private const float EndShake = 0.75f;
    private const float KnockbackHeight = 0.55f;

    private const float Recoil = 0.3f;
    private const float BossRecoil = 0.12f;
    private const double RecoilDuration = 0.5;

    /// <summary>Duration of the landing, as a fraction of the flight before it.</summary>
    private const float LandingFraction = 0.3f;

    private readonly FlipbookAnimation _animation = null!;

    /// <summary>Shown instead of the character during flight, if <see cref="isStrikeMode"/> is set.</summary>
    private readonly WorldPicture? _spriteRenderer;

    /// <inheritdoc cref="_spriteRenderer"/>
    private readonly bool isStrikeMode;

    private readonly Dictionary<string, GameObject[]> _flipbookTransformMap = [];
    private int _priority = InitialPriority;
    private MotionActionCallback? _currentAction;
    private bool _isCleared;
    private float _height;

    /// <summary>The character's current offset caused by a hit.</summary>
    private Vector2 _recoil;

    /// <summary>The character's local position and scale without knockback or recoil.</summary>
    private (Vector3 Place, Vector3 Size)? _restPose;
    private IReadOnlyList<string> _noFlippers = [];
    private DestroyActionParam _destroyActionParam;

    /// <summary>How a destroyed unit disappears.</summary>
    [Flags]
    public enum DestroyActionType
    {
        Opacity = 1,
        Vibration = 2,
        HideGauge = 4,
    }

    public GameObject FlipbookRoot => _animation.Object;

    /// <summary>Whether the character has disappeared.</summary>
    public bool IsGone { get; private set; }

    /// <summary>The character, created on first use. Null while the unit has no form.</summary>
    public SpritePlayer? Flipbook
    {
        get
        {
            if (_animation.Flipbook.IsAlive())
                return _animation.Flipbook;
            if (Unit.Form?.FlipbookRef.Create(FlipbookRoot) is not { } player)
                return null;
            _priority = InitialPriority;
            player.EventPassed = Callback;
            _animation.Flipbook = player;
            _animation.Initialize(frameInitial: -1, rateTime: 0);
            DetachDepth<BehindObject>(player, "shade");
            DetachDepth<InfrontObject>(player, "foreground");
            return player;
        }
    }

    /// <summary>Follows the character's gauge anchor, if it has one.</summary>
    public override Vector3 LifeGaugePosition =>
        FindTransforms("position_hp") is [var part, ..] ? part.Position - new Vector3(0, _height, 0) : base.LifeGaugePosition;

    public override Vector3 BasementPosition => LifeGaugePosition;

    /// <summary>The parts of the character that have this name.</summary>
    public IReadOnlyList<GameObject> FindTransforms(string name)
    {
        if (Flipbook is not { } player)
            return [];
        if (!_flipbookTransformMap.TryGetValue(name, out var parts))
            _flipbookTransformMap[name] = parts = player.Part(name) is { } part ? [part.Object] : [];
        return parts;
    }

    public override void Initialize() => _ = Flipbook;

    public void SetPriority(int priority) => _priority = priority;

    public bool HasMotion(string name) => Flipbook is not null && _animation.Contains(name);

    public override bool PlayIdleMotion() => TryPlayMotion("idle", priority: 0, loop: true);
    public override bool PlayWalkMotion() => TryPlayMotion("walk", priority: 0, loop: true);
    public override bool PlayGladMotion() => TryPlayMotion("glad", priority: 0, loop: true);
    public override bool PlayCastingShotMotion() => TryPlayMotion("magic_cast", priority: 0, loop: true);

    /// <summary>
    /// Does nothing, not even the callback, without a damage motion. For a remote unit, asks its owner to play the motion.
    /// </summary>
    public override bool PlayDamagedMotion(Action? onFinishedPlay = null)
    {
        if (!HasMotion("damage"))
            return false;
        if (Unit.IsMine)
            return TryPlayMotion("damage", DamagedPriority, onFinishedPlay ?? OnFinishedPlayDefault);
        if (Netplay.Client.FindPlayer(Unit.NetplayView.OwnerId) is { } owner)
            Unit.NetplayView.Call(nameof(PlayMotionRPC), owner, _animation.GetIndex("damage"), false);
        return false;
    }

    public override bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay) =>
        Do("attack", priority: 2, onAction, onFinishedPlay);

    public override bool PlayShotMotion(Action? onFinishedPlay) =>
        TryPlayMotion("magic", priority: 2, onFinishedPlay ?? OnFinishedPlayDefault);

    public override bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay) =>
        Do(motionName, priority: 3, onAction, onFinishedPlay);

    public override bool PlayAppearMotion(Action? onFinishedPlay) =>
        TryPlayMotion("appear", priority: 10, onFinishedPlay ?? OnFinishedPlayDefault);

    /// <summary>Plays the defeat motion (falling asleep), overriding any other. Each client calls this locally.</summary>
    public void PlayClearedMotion(Action onFinishedPlay)
    {
        _currentAction = null;
        _isCleared = true;
        // A unit in a suicide attack ends with that motion instead.
        _animation.Play(_animation.IsPlay("suicide") ? "suicide" : "cleared", onFinishedPlay);
    }

    /// <summary>Plays a motion on every client, once or looping. Does nothing unless this client owns the unit.</summary>
    public bool TryPlayMotion(string name, int priority, bool loop)
    {
        if (!Unit.IsMine || _isCleared)
            return false;
        if (Flipbook is not { } player)
        {
            Game.Log.Warning($"failed playing motion : {name}");
            return false;
        }
        if (priority < _priority && player.IsPlaying)
            return false;
        _priority = priority;
        if (_animation.IsPlay(name))
            return false;
        if (_animation.GetIndex(name) is not (>= 0 and var index))
        {
            Game.Log.Warning($"failed playing motion: {name}");
            return false;
        }
        Unit.NetplayView.Call(nameof(PlayMotionRPC), Audience.All, index, loop);
        return true;
    }

    /// <summary>Plays a motion once.</summary>
    /// <param name="onFinishedPlay">Called when the motion ends, or at once if it cannot be played.</param>
    public bool TryPlayMotion(string name, int priority, Action? onFinishedPlay)
    {
        var isPlayed = CanPlay(name, priority);
        if (isPlayed)
            PlayOnce(name, priority, onFinishedPlay);
        else
            onFinishedPlay?.Invoke();
        return isPlayed;
    }

    public override void Flip(bool reverse)
    {
        base.Flip(reverse);
        FlipbookRoot.Get<FlipbookFlipper>()?.Flip(reverse, isForce: false);
        ApplyNoFlippers();
    }

    public override void SetNoFlippers(IReadOnlyList<string> parts)
    {
        _noFlippers = parts;
        ApplyNoFlippers();
    }

    /// <summary>Throws the character in a low arc and squashes it on landing.</summary>
    public override void PlayKnockback(float seconds)
    {
        CaptureRestPose();
        Tween.Value(this, 0, 1 + LandingFraction, seconds * (1 + LandingFraction), Ease.Linear, ShowKnockback);
    }

    /// <summary>Knocks the character aside and lets it spring back. Uses real time, so it runs during a hit stop.</summary>
    public override void PlayStruck(Vector2 direction)
    {
        if (direction == Vector2.Zero)
            return;
        var recoil = Vector2.Normalize(direction) * (Unit.IsBoss ? BossRecoil : Recoil);
        Tween.Value(this, recoil, Vector2.Zero, RecoilDuration, Ease.OutElastic, ShowRecoil, clock: Clock.Real);
    }

    public override void SwitchStrikeMode(bool o)
    {
        if (!isStrikeMode)
            return;
        if (Flipbook is { } player)
            player.Object.ActiveSelf = !o;
        if (_spriteRenderer is not null)
            _spriteRenderer.Object.ActiveSelf = o;
    }

    public override void SetSprite(Sprite? sprite)
    {
        if (_spriteRenderer is not null)
            _spriteRenderer.Sprite = sprite;
    }

    /// <summary>Plays the unit's exit and then deactivates its object.</summary>
    public void DestroyAction(DestroyActionParam param)
    {
        _destroyActionParam = param;
        if (param.type.HasFlag(DestroyActionType.HideGauge))
            HideLifeGauge();
        if (param.type.HasFlag(DestroyActionType.Vibration))
            Tween.Shake(Object, EndShake, 0, EndDuration, clock: Clock.Real);
        if (param.type.HasFlag(DestroyActionType.Opacity))
            Tween.Value(this, 1, 0, EndDuration, Ease.OutSine, OnUpdateDestroyOpacity, clock: Clock.Real, end: OnCompleteDestroyOpacity);
        else
            OnCompleteDestroyOpacity();
    }

    /// <summary>Units lower on the screen are drawn in front.</summary>
    protected override void OnLate()
    {
        var place = Object.Position;
        Object.Position = place with { Z = place.Y };
        base.OnLate();
    }

    private static void DetachDepth<T>(SpritePlayer player, string name)
        where T : Component
    {
        if (player.Part(name) is not { } part)
            return;
        part.IsDrawnSeparately = true;
        part.Object.GetOrAdd<T>();
    }

    private bool CanPlay(string name, int priority)
    {
        if (Flipbook is not { } player)
        {
            Game.Log.Warning($"failed playing motion : {name}");
            return false;
        }
        return !_isCleared && _animation.Contains(name) && (priority >= _priority || !player.IsPlaying) && !_animation.IsPlay(name);
    }

    private void PlayOnce(string name, int priority, Action? onFinishedPlay)
    {
        _priority = priority;
        _animation.Play(name, onFinishedPlay ?? (static () => { }));
        if (Unit.IsMine)
            Unit.NetplayView.Call(nameof(PlayMotionRPC), Audience.Others, _animation.GetIndex(name), false);
    }

    /// <summary>
    /// Plays a motion with action events. If the character lacks the motion, the action runs at once. It does not run while a
    /// motion of higher priority is playing, and stops when the motion is interrupted.
    /// </summary>
    private bool Do(string name, int priority, Action<int>? onAction, Action? onFinishedPlay)
    {
        var finish = onFinishedPlay ?? OnFinishedPlayDefault;
        if (name == NoAnimation || !HasMotion(name))
        {
            onAction?.Invoke(0);
            finish();
            return false;
        }
        if (!CanPlay(name, priority))
        {
            finish();
            return false;
        }
        var action = _currentAction = new MotionActionCallback(onAction);
        PlayOnce(name, priority, () =>
        {
            if (_currentAction == action)
            {
                _currentAction = null;
                action.InvokeIfNotYetCalled();
            }
            finish();
        });
        return true;
    }

    private void Callback(string text)
    {
        if (text.Contains(OnActionName, StringComparison.Ordinal))
            _currentAction?.Do();
        else if (text == GoneName)
            IsGone = true;
        else if (Unit.IsBoss && text is ("land" or "stomp"))
            ShowStomp(isHeavy: text == "land");
    }

    /// <summary>Raises dust under a boss, and shakes the camera for a heavy landing.</summary>
    private void ShowStomp(bool isHeavy)
    {
        if (Asset.Load<Template>("effects/stamp") is { } dust)
            dust.Instantiate(IBattle.Instance.Field).Position = FlipbookRoot.Position;
        if (isHeavy && Unit.IsMine)
            IBattle.Instance.ShakeCamera();
    }

    private void OnFinishedPlayDefault() => PlayIdleMotion();

    private void ApplyNoFlippers()
    {
        if (_noFlippers.Count == 0 || Flipbook is not { } player)
            return;
        var isMirrored = player.Object.Scale.X < 0;
        foreach (var name in _noFlippers)
        {
            if (player.Part(name) is { } part)
                part.IsMirrored = isMirrored;
        }
    }

    /// <param name="part">Progress of the flight from 0 to 1; above 1 during the landing.</param>
    private void ShowKnockback(float part)
    {
        _height = part < 1 ? 4 * KnockbackHeight * part * (1 - part) : 0;
        var flatness = part < 1 ? -0.1f * MathF.Sin(MathF.PI * part) : 0.22f * MathF.Sin(MathF.PI * (part - 1) / LandingFraction);
        Place();
        FlipbookRoot.LocalScale = _restPose!.Value.Size * new Vector3(1 + flatness, 1 - flatness, 1);
        foreach (var shade in FindTransforms("shade"))
            shade.Get<BehindObject>()!.Height = _height;
    }

    private void ShowRecoil(Vector2 recoil)
    {
        CaptureRestPose();
        _recoil = recoil;
        Place();
    }

    private void CaptureRestPose() => _restPose ??= (FlipbookRoot.LocalPosition, FlipbookRoot.LocalScale);

    private void Place() => FlipbookRoot.LocalPosition = _restPose!.Value.Place + new Vector3(_recoil.X, _recoil.Y + _height, 0);

    private void OnUpdateDestroyOpacity(float opacity)
    {
        if (Flipbook is { } player)
            player.Opacity = opacity;
    }

    private void OnCompleteDestroyOpacity()
    {
        Object.ActiveSelf = false;
        _destroyActionParam.completed?.Invoke();
        if (_destroyActionParam.type.HasFlag(DestroyActionType.Opacity))
            OnUpdateDestroyOpacity(1);
    }

    /// <summary>From the owner, the motion to mirror. Sent to the owner, a request to play the damage motion.</summary>
    [RemoteCall(ByAnyone = true)]
    private void PlayMotionRPC(int index, bool loop, RoomPlayer caller)
    {
        if (Flipbook is not { } player)
            Game.Log.Warning($"failed playing motion : {index}");
        else if (Unit.IsMine && caller != Netplay.Client.Me)
            PlayDamagedMotion();
        else
            player.Play(index, loop ? -1 : 1);
    }

    /// <param name="completed">Called when the unit has disappeared.</param>
    public readonly record struct DestroyActionParam(Action? completed, DestroyActionType type);

    /// <summary>The callback for a motion's action events, and how often it has run.</summary>
    private sealed class MotionActionCallback(Action<int>? onAction)
    {
        private int _actionCount;

        public void Do() => onAction?.Invoke(_actionCount++);

        public void InvokeIfNotYetCalled()
        {
            if (_actionCount == 0)
                Do();
        }
    }
}
