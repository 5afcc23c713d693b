using System.Numerics;

namespace Orvane.Battles;

/// <summary>A curled-up cat with the glow of its element, shown in the launcher and in flight.</summary>
public sealed class Ball : Component
{
    public const string Rest = "wait";
    public const string Rotate = "rotate";
    public const string RotateShot = "rotate_shot";

    public const string PrefabAssetName = "ball.prefab";

    /// <summary>The glow, which rotates with the flight direction.</summary>
    private readonly GameObject _animationRoot = null!;

    /// <summary>The cat, which stays upright.</summary>
    private readonly GameObject _catRoot = null!;

    private readonly Animator? _dragAnimation;

    /// <summary>Parent of the glow and the cat. It rises during hops while the shadow stays on the ground.</summary>
    private readonly GameObject _body = null!;
    private readonly WorldPicture _shade = null!;

    // Speed thresholds in units per second. A slower flight has less glow and a slower roll.
    private const float FastFlight = 12;
    private const float SlowFlight = 4;

    /// <summary>The height at which the landing motion starts.</summary>
    private const float LeapHeight = 0.79f;

    /// <summary>A slow ball makes shrinking hops, rolls briefly and leaps up. Times are seconds before the end of the flight.</summary>
    private static readonly Hop[] Hops = [new(1.95f, 1.45f, 0.5f), new(1.45f, 1.05f, 0.28f), new(1.05f, 0.75f, 0.12f)];

    /// <inheritdoc cref="Hops"/>
    private const float LeapTime = 0.26f;

    private SpritePlayer? _glow;
    private SpritePlayer? _cat;
    private PartySpecForm? _form;
    private ElementType _elementType;
    private string _motion = Rest;
    private bool _isDragging;
    private bool _isAsleep;
    private float _roll;
    private bool _isOnGround;

    /// <summary>The sorting order of the glow and the cat.</summary>
    public int Order { get; set; }

    public bool IsShow => _glow.IsAlive();

    /// <summary>A cat that cannot be launched yet is shown asleep.</summary>
    public bool IsAsleep
    {
        get => _isAsleep;
        set
        {
            if (_isAsleep == value)
                return;
            _isAsleep = value;
            Play(_motion);
            if (!value)
                Tween.Scale(Object, Vector3.One, 0.3, Ease.OutBack, from: new Vector3(0.85f, 1.2f, 1));
        }
    }

    public static string GetTextureAssetName(ElementType element) => $"ball.{(int)element}.png";

    public void Initialize(ElementType element)
    {
        if (IsShow && _elementType == element)
            return;
        if (!IsShow)
            _glow = GameObjectPool.Instantiate(PrefabAssetName, _animationRoot)?.Get<SpritePlayer>();
        _elementType = element;
        _isDragging = false;
        if (_glow is null)
            return;
        _glow.SortingOrder = Order;
        _glow.Skin = Asset.Load<Skin>(GetTextureAssetName(element)) ?? _glow.Skin;
        Play(_motion);
    }

    /// <summary>Replaces the cat shown in the ball.</summary>
    public void SetCat(PartySpecForm? form)
    {
        if (_form == form && (_cat.IsAlive() || form is null))
            return;
        Release(ref _cat);
        _form = form;
        _cat = form?.FlipbookRef.Create(_catRoot);
        if (_cat is null)
            return;
        _cat.SortingOrder = Order;
        Play(_motion);
    }

    /// <summary>Loops a motion on the glow, with a matching one on the cat.</summary>
    public void Play(string motion)
    {
        (_motion, _roll) = (motion, 0);
        _glow?.Play(motion, times: 0);
        _cat?.Play(motion == RotateShot ? "ball" : motion == Rest && _isAsleep ? "sleep" : "idle", times: 0);
        if (_cat is not null)
            _cat.Face = motion == Rotate ? "serious" : "";
    }

    /// <param name="angle">The direction in radians.</param>
    public void SetAngle(float angle) =>
        _animationRoot.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle - MathF.PI / 2);

    /// <summary>Updates the look for the flight's speed and direction.</summary>
    /// <param name="secondsLeft">Seconds until drag ends the flight.</param>
    public void SetFlight(Vector2 velocity, float secondsLeft)
    {
        if (velocity == Vector2.Zero || !IsShow)
            return;
        SetHeight(GetHeight(secondsLeft));
        SetAngle(MathF.Atan2(velocity.Y, velocity.X));
        var speed = velocity.Length();
        var (motion, roll) = speed > FastFlight ? (RotateShot, 1.5f) : speed > SlowFlight ? (Rotate, 1) : (Rest, 0.5f);
        if (_roll == roll)
            return;
        _roll = roll;
        _glow?.Play(motion, times: 0);
        _cat?.Stop();
        _cat?.Play(_cat.IndexOf("ball"), times: 0, startFrame: (int)_cat.Frame, rate: roll);
    }

    /// <summary>Briefly flattens the ball against what it hit.</summary>
    /// <param name="direction">The vector from the contact to the ball.</param>
    public void Squash(Vector2 direction)
    {
        var flat = MathF.Abs(direction.X) > MathF.Abs(direction.Y) ? new Vector3(0.7f, 1.25f, 1) : new Vector3(1.25f, 0.7f, 1);
        Tween.Scale(Object, Vector3.One, 0.2, Ease.OutBack, from: flat);
    }

    /// <summary>The cat trembles while it is pulled back.</summary>
    public void SetDragEffect(bool on)
    {
        if (_isDragging == on)
            return;
        _isDragging = on;
        if (on)
            _dragAnimation?.Play("Drag", restart: true);
        else
            _dragAnimation?.Stop();
    }

    /// <summary>Hides the ball and returns its parts to the pool.</summary>
    public new void Destroy()
    {
        _shade.Object.ActiveSelf = false;
        Release(ref _glow);
        Release(ref _cat);
        _form = null;
    }

    private static float GetHeight(float secondsLeft)
    {
        if (secondsLeft < LeapTime)
            return LeapHeight * MathF.Sin(MathF.PI / 2 * (1 - Math.Max(0, secondsLeft) / LeapTime));
        foreach (var hop in Hops)
        {
            if (secondsLeft <= hop.Start && secondsLeft > hop.End)
                return hop.Height * MathF.Sin(MathF.PI * (hop.Start - secondsLeft) / (hop.Start - hop.End));
        }
        return 0;
    }

    /// <summary>Sets the height above the ground, squashing the ball when it touches down.</summary>
    private void SetHeight(float height)
    {
        var wasOnGround = _isOnGround;
        _isOnGround = height < 0.06f;
        if (_isOnGround && !wasOnGround && _shade.Object.ActiveSelf)
            Squash(Vector2.UnitY);
        _body.LocalPosition = new Vector3(0, height, 0);
        _shade.Object.ActiveSelf = true;
        _shade.Object.LocalScale = new Vector3(1 - height * 0.5f);
    }

    private static void Release(ref SpritePlayer? player)
    {
        if (player.IsAlive())
        {
            player.SortingOrder = 0;
            player.Object.ActiveSelf = false;
            GameObjectPool.Destroy(player);
        }
        player = null;
    }

    private readonly record struct Hop(float Start, float End, float Height);
}
