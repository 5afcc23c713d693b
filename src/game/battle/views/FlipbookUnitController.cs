using System.Numerics;
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// Shows a unit by its character, whose motions have a rank: a lower one waits until the other is over. Everybody who plays a motion
/// hears of its end, whatever becomes of it. The unit's owner decides what is played; the other players see the same.
/// </summary>
public sealed class FlipbookUnitController : UnitController
{
    public const int InitialPriority = 1;

    /// <summary>An event of a motion that has this in its text is a hit.</summary>
    public const string OnActionName = "action";

    /// <summary>The event with which a character has gone home.</summary>
    public const string GoneName = "gone";

    /// <summary>As a special motion it is none at all: what it does happens at once.</summary>
    public const string NoAnimation = "none";

    private const int DamagedPriority = 1;
    private const double EndDuration = 1.2;
    private const float EndShake = 0.75f;
    private const float KnockbackHeight = 0.55f;

    private const float Recoil = 0.3f;
    private const float BossRecoil = 0.12f;
    private const double RecoilDuration = 0.5;

    /// <summary>How long a landing takes, as a part of the flight before it.</summary>
    private const float LandingPart = 0.3f;

    private readonly FlipbookAnimation _animation = null!;

    /// <summary>Shown instead of the character while the unit flies, when <see cref="isStrikeMode"/> says so.</summary>
    private readonly WorldPicture? _spriteRenderer;

    /// <inheritdoc cref="_spriteRenderer"/>
    private readonly bool isStrikeMode;

    private readonly Dictionary<string, GameObject[]> _flipbookTransformMap = [];
    private int _priority = InitialPriority;
    private Deed? _deed;
    private bool _isCleared;
    private float _height;

    /// <summary>How far a hit has moved the character from its place.</summary>
    private Vector2 _recoil;

    /// <summary>How the character hangs there when nobody throws it.</summary>
    private (Vector3 Place, Vector3 Size)? _ground;
    private IReadOnlyList<string> _noFlippers = [];
    private DestroyActionParam _destroyActionParam;

    /// <summary>How a unit goes.</summary>
    [Flags]
    public enum DestroyActionType
    {
        Opacity = 1,
        Vibration = 2,
        HideGauge = 4,
    }

    public GameObject FlipbookRoot => _animation.Object;

    /// <summary>Nothing is left to be seen of the character.</summary>
    public bool IsGone { get; private set; }

    /// <summary>The character. It is made at the first use; a unit that is nobody yet has none.</summary>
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
            SetApart<BehindObject>(player, "shade");
            SetApart<InfrontObject>(player, "foreground");
            return player;
        }
    }

    /// <summary>The gauge goes with the character, when that has a place for it.</summary>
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

    /// <summary>Who can't show it does not; nobody waits for that. Another player's unit shows it when its owner has heard of it.</summary>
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

    public override bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay) => Do("attack", priority: 2, onAction, onFinishedPlay);

    public override bool PlayShotMotion(Action? onFinishedPlay) => TryPlayMotion("magic", priority: 2, onFinishedPlay ?? OnFinishedPlayDefault);

    public override bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay) =>
        Do(motionName, priority: 3, onAction, onFinishedPlay);

    public override bool PlayAppearMotion(Action? onFinishedPlay) => TryPlayMotion("appear", priority: 10, onFinishedPlay ?? OnFinishedPlayDefault);

    /// <summary>The unit falls asleep, whatever it does. Every player's game sees to that by itself.</summary>
    public void PlayClearedMotion(Action onFinishedPlay)
    {
        _deed = null;
        _isCleared = true;
        // Who has thrown itself at the ship sleeps there.
        _animation.Play(_animation.IsPlay("suicide") ? "suicide" : "cleared", onFinishedPlay);
    }

    /// <summary>Plays a motion for all players, once or until another one comes. Only the unit's owner does.</summary>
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
    /// <param name="onFinishedPlay">Called at its end; at once when it can't be played.</param>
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
        KeepNoFlippers();
    }

    public override void SetNoFlippers(IReadOnlyList<string> parts)
    {
        _noFlippers = parts;
        KeepNoFlippers();
    }

    /// <summary>The unit flies a low arc and lands with all its weight.</summary>
    public override void PlayKnockback(float seconds)
    {
        KeepGround();
        Tween.Value(this, 0, 1 + LandingPart, seconds * (1 + LandingPart), Ease.Linear, ShowKnockback);
    }

    /// <summary>The character is knocked out of its place and springs back, also while a hit stops time.</summary>
    public override void PlayStruck(Vector2 way)
    {
        if (way == Vector2.Zero)
            return;
        var recoil = Vector2.Normalize(way) * (Unit.IsBoss ? BossRecoil : Recoil);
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

    /// <summary>Lets the unit go from the field. Its object sleeps afterwards.</summary>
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

    /// <summary>Who stands lower stands in front.</summary>
    protected override void OnLate()
    {
        var place = Object.Position;
        Object.Position = place with { Z = place.Y };
        base.OnLate();
    }

    private static void SetApart<T>(SpritePlayer player, string name)
        where T : Component
    {
        if (player.Part(name) is not { } part)
            return;
        part.StandsAlone = true;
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
    /// Plays a motion that does something. Whoever has no such motion does it all the same, and at once. Who is busy with a higher one
    /// does not; who is interrupted does no more.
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
        var deed = _deed = new Deed(onAction);
        PlayOnce(name, priority, () =>
        {
            if (_deed == deed)
            {
                _deed = null;
                deed.DoOnceAtLeast();
            }
            finish();
        });
        return true;
    }

    private void Callback(string text)
    {
        if (text.Contains(OnActionName, StringComparison.Ordinal))
            _deed?.Do();
        else if (text == GoneName)
            IsGone = true;
        else if (Unit.IsBoss && text is ("land" or "stomp"))
            Stamp(isHeavy: text == "land");
    }

    /// <summary>The ground feels a boss.</summary>
    private void Stamp(bool isHeavy)
    {
        if (Asset.Load<Template>("effects/stamp") is { } dust)
            dust.Make(IBattle.Instance.Field).Position = FlipbookRoot.Position;
        if (isHeavy && Unit.IsMine)
            IBattle.Instance.ShakeCamera();
    }

    private void OnFinishedPlayDefault() => PlayIdleMotion();

    private void KeepNoFlippers()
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

    /// <param name="part">Of the flight; above 1 of the landing.</param>
    private void ShowKnockback(float part)
    {
        _height = part < 1 ? 4 * KnockbackHeight * part * (1 - part) : 0;
        var flatness = part < 1 ? -0.1f * MathF.Sin(MathF.PI * part) : 0.22f * MathF.Sin(MathF.PI * (part - 1) / LandingPart);
        Place();
        FlipbookRoot.LocalScale = _ground!.Value.Size * new Vector3(1 + flatness, 1 - flatness, 1);
        foreach (var shade in FindTransforms("shade"))
            shade.Get<BehindObject>()!.Height = _height;
    }

    private void ShowRecoil(Vector2 recoil)
    {
        KeepGround();
        _recoil = recoil;
        Place();
    }

    private void KeepGround() => _ground ??= (FlipbookRoot.LocalPosition, FlipbookRoot.LocalScale);

    private void Place() => FlipbookRoot.LocalPosition = _ground!.Value.Place + new Vector3(_recoil.X, _recoil.Y + _height, 0);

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

    /// <summary>The owner tells the others what they see. What another player tells the owner is a hit.</summary>
    [RemoteCall]
    private void PlayMotionRPC(int index, bool loop, RoomPlayer caller)
    {
        if (Flipbook is not { } player)
            Game.Log.Warning($"failed playing motion : {index}");
        else if (Unit.IsMine && caller != Netplay.Client.Me)
            PlayDamagedMotion();
        else
            player.Play(index, loop ? -1 : 1);
    }

    /// <param name="completed">Called when the unit has gone.</param>
    public readonly record struct DestroyActionParam(Action? completed, DestroyActionType type);

    /// <summary>What a motion does at its hits.</summary>
    private sealed class Deed(Action<int>? onAction)
    {
        private int _actionCount;

        public void Do() => onAction?.Invoke(_actionCount++);

        public void DoOnceAtLeast()
        {
            if (_actionCount == 0)
                Do();
        }
    }
}
