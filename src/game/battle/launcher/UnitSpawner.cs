using System.Numerics;
using Orvane.Netplays;
using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// A player's launcher, visible to the whole room: a sling holding the next cat, and footprints that show the aim. The cost and skill
/// labels are shown to the owner only. <see cref="Sling"/> animates the pull.
/// </summary>
public sealed class UnitSpawner : Component
{
    public const string TemplatePath = "NetplayViews/UnitSpawner";

    /// <summary>The arrow's x scale at full pull.</summary>
    private const float ArrowScaleFactor = 4;

    /// <summary>Keeps the labels of the outer launchers of three players on the screen.</summary>
    private const float MaxLabelX = 276;

    private readonly AimSteps _arrowSpriteRenderer = null!;

    /// <summary>Holds the aim: rotation is the direction and x scale the strength. Its z scale is 0 at rest.</summary>
    private readonly GameObject _arrow = null!;
    private readonly GameObject _labelPosition = null!;
    private readonly GameObject _skillCountPosition = null!;
    private readonly GameObject _multiUserNumPosition = null!;
    private readonly Ball _ball = null!;
    private readonly Animator _multiYourBallEffect = null!;

    private UnitSpawnerLabel? _label;
    private SkillCountWindow? _skillCountWindow;
    private GameObject? _skillGoEffectRoot;
    private Picture? _multiUserNum;
    private NetplayView? _netplayView;
    private float _gaugeValue;
    private int _currentSlot = -1;

    public NetplayView NetplayView => _netplayView ??= Object.Get<NetplayView>()!;
    public GameObject Arrow => _arrow;
    public Ball Ball => _ball;
    public Picture? MultiUserNum => _multiUserNum;
    public Animator MultiYourBallEffect => _multiYourBallEffect;

    /// <summary>Null on other players' launchers and until a cat is selected.</summary>
    public SkillCountWindow? SkillCountWindow => _skillCountWindow;

    public RoomPlayer? Player { get; private set; }

    /// <summary>The owner's id, or -1 until it is known.</summary>
    public int PlayerId { get; set; } = -1;

    /// <summary>Once set, the position of the player number is no longer replicated.</summary>
    public bool InvalidMultiUserNumPosition { get; set; }

    public Party? CurrentCharacter => Battle.Instance.GetCharacter(_currentSlot);
    public bool IsActiveArrow => _arrowSpriteRenderer.Object.ActiveSelf;

    /// <summary>The pull as a fraction of full strength; zero at rest.</summary>
    public Vector2 Pull
    {
        get
        {
            if (_arrow.LocalScale.Z == 0)
                return default;
            var aim = Vector3.Transform(Vector3.UnitX, _arrow.Rotation) * (_arrow.LocalScale.X / ArrowScaleFactor);
            return new Vector2(-aim.X, -aim.Y);
        }
    }

    /// <summary>The selected slot, or -1.</summary>
    public int CurrentSlot
    {
        get => _currentSlot;
        set
        {
            var hasChanged = value != _currentSlot;
            _currentSlot = value;
            if (CurrentCharacter is not { } party)
                return;
            var form = party.SpecForm;
            if (RootObject.GetAssetArray<Battle, Sprite>("UnitSpawnersArrowSprites") is { } arrows)
                _arrowSpriteRenderer.Sprite = arrows[form.IsPiercingUnit ? 1 : form.IsAdsorptionUnit ? 2 : 0];
            if (hasChanged)
            {
                _ball.Initialize(party.Status.elementType);
                _ball.SetCat(form);
                _ball.Play(Ball.Rest);
            }
            MakeLabels();
            _label?.SetValue(party.Status.cost);
            _skillCountWindow?.Object.ActiveSelf = form.HasSkill;
        }
    }

    /// <summary>Launch readiness from 0 to 1. It fills the arrow, which flashes when full.</summary>
    public float GaugeValue
    {
        get => _gaugeValue;
        set
        {
            _arrowSpriteRenderer.Threshold = value;
            _arrowSpriteRenderer.Monochro = value == 1 ? 0 : 1;
            if (value == 1 && _gaugeValue != 1)
                _arrowSpriteRenderer.Flash();
            // The value is also 0 while the battle is paused.
            if (value > 0)
                _ball.IsAsleep = value < 1;
            _gaugeValue = value;
        }
    }

    public void SetPlayer(RoomPlayer player) => (Player, PlayerId) = (player, player.Id);

    public void ShowArrow(bool on) => _arrowSpriteRenderer.Object.ActiveSelf = on;

    /// <param name="angle">In radians.</param>
    public void SetAngle(float angle)
    {
        _arrow.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        _ball.SetAngle(angle);
    }

    public void SetNormalizedLength(float length) => _arrow.LocalScale = Object.LocalScale with { X = length * ArrowScaleFactor };

    /// <summary>Resets the arrow to its length at rest.</summary>
    public void NormalizeScale() => _arrow.LocalScale = new Vector3(1, 1, 0);

    /// <summary>Animates the next cat into the cup after a launch.</summary>
    public void Reload()
    {
        _ball.Object.LocalScale = Vector3.Zero;
        Tween.Scale(_ball.Object, Vector3.One, 0.25, Ease.OutBack, delay: 0.2);
    }

    public void SetSkillNumber(int value, bool ready)
    {
        _skillCountWindow?.SetSkillNumber(value, ready);
        if (_skillGoEffectRoot.IsAlive())
            _skillGoEffectRoot.ActiveSelf = value < 1 && ready;
    }

    /// <summary>Repositions the canvas labels after the field camera has moved.</summary>
    public void ResetLabelPosition()
    {
        Place(_label?.Object, _labelPosition);
        Place(_skillCountWindow?.Object, _skillCountPosition);
        Place(_skillGoEffectRoot, Object);
        Place(_multiUserNum?.Object, _multiUserNumPosition);
    }

    protected override void OnCreated()
    {
        ShowArrow(false);
        NormalizeScale();
        SetAngle(MathF.PI / 2);
    }

    protected override void OnFirstFrame() => Start(AttachToBattle());

    protected override void OnDisabled()
    {
        if (_multiUserNum.IsAlive())
            _multiUserNum.Object.Destroy();
    }

    private static void Place(GameObject? target, GameObject anchor)
    {
        if (!target.IsAlive())
            return;
        var point = Battle.Instance.GetUIPointToWorldPoint(anchor.Position);
        target.LocalPosition = new Vector3(Math.Clamp(point.X, -MaxLabelX, MaxLabelX), point.Y, 0);
        target.LocalScale = Vector3.One;
    }

    private static T? Make<T>(string template, GameObject root)
        where T : class => RootObject.GetAsset<Battle, Template>(template)?.Instantiate(root).Get<T>();

    private IEnumerator<Wait> AttachToBattle()
    {
        yield return Wait.Until(() => Battle.HasInstance);
        var battle = Battle.Instance;
        _multiUserNum = Make<Picture>("UnitSpawnerMultiUserNumPrefab", battle.UnitSpawnerMultiUserNumRoot);
        Object.SetParent(battle.UnitManager.Object, keepWorldTransform: true);
        yield return Wait.Until(() => PlayerId >= 0);
        Player = Netplay.Client.FindPlayer(PlayerId);
        SetMultiUserNum(battle);
    }

    /// <summary>Shows the player's number and colour, the same as in the stand-by room. Hidden in single-player battles.</summary>
    private void SetMultiUserNum(Battle battle)
    {
        var isMine = Player == Netplay.Client.Me;
        _multiYourBallEffect.Object.ActiveSelf = isMine && battle.Players.Count > 1;
        if (_multiUserNum is null || Player is null)
            return;
        _multiUserNum.Object.ActiveSelf = battle.Players.Count > 1;
        _multiUserNum.Object.LocalPosition = new Vector3(battle.GetUIPointToWorldPoint(battle.GetUnitSpawnPosition(Player)), 0);
        var sprites = RootObject.GetAssetArray<Battle, Sprite>("MultiUserNumSprites") ?? [];
        _multiUserNum.Sprite = sprites.ElementAtOrDefault(battle.Players.ToList().IndexOf(Player));
    }

    private void MakeLabels()
    {
        var battle = Battle.Instance;
        if (NetplayView.IsMine && _label is null)
        {
            _label = Make<UnitSpawnerLabel>("UnitSpawnerLabelPrefab", battle.UnitSpawnerLabelRoot);
            Place(_label?.Object, _labelPosition);
        }
        if (NetplayView.IsMine && _skillCountWindow is null)
        {
            _skillCountWindow = Make<SkillCountWindow>("SkillCountWindowPrefab", battle.UnitSpawnerSkillCountRoot);
            Place(_skillCountWindow?.Object, _skillCountPosition);
            _skillCountWindow?.SetSkillNumber(CurrentCharacter!.SkillChargeTurnCount, ready: false);
        }
        if (_skillGoEffectRoot is null && Asset.Load<Template>("SkillGoBall.prefab") is { } effect)
        {
            _skillGoEffectRoot = effect.Instantiate(battle.UnitSpawnerSkillGoEffectRoot);
            _skillGoEffectRoot.ActiveSelf = false;
            Place(_skillGoEffectRoot, Object);
        }
    }
}
