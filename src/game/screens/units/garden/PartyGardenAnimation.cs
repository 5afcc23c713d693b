using System.Numerics;
using static Orvane.FlipbookAnimation;

namespace Orvane.PartyTops;

/// <summary>One place of a garden. Its cat alternates between walking and idling, and stays near the place.</summary>
public sealed class PartyGardenAnimation : Component
{
    private const float MoveInterval = 1;

    /// <summary>At each change of course, a cat turns round once in this many times.</summary>
    private const int TurnOdds = 7;

    /// <summary>Cats that are closer than this move apart.</summary>
    private const float PersonalSpace = 130;

    /// <summary>How far a cat strolls from home along each axis.</summary>
    private static readonly Vector2 Boundary = new(60, 50);

    /// <summary>The parent of the character, at its feet.</summary>
    private readonly GameObject _feet = null!;

    private PartySpecForm? _specForm;
    private FlipbookAnimation? _ssAnimation;
    private Vector2? _homePosition;

    /// <summary>Units per physics step.</summary>
    private Vector2 _velocity;
    private bool _facesRight;

    /// <summary>The position in the garden.</summary>
    public Vector2 Position
    {
        get => Object.LocalPosition.AsVector2();
        private set => Object.LocalPosition = new Vector3(value, 0);
    }

    private Vector2 FromHome => Position - (_homePosition ??= Position);

    /// <summary>Makes a tapped cat glad. It then idles until its stop flag is cleared.</summary>
    public static void ResetAnimation(FlipbookAnimation animation) =>
        animation.Play("glad", () => Alternate(animation.Play("idle", loop: true, times: 1)));

    /// <summary>Replaces the cat. A place without one is inactive.</summary>
    public void SetSpecForm(PartySpecForm? spec)
    {
        _specForm = spec;
        _ssAnimation = PartyHelper.CreateFlipbook(_feet, spec, animate: animation => animation.Play("idle", loop: false, times: 1));
        Object.ActiveSelf = _ssAnimation is not null;
        TurnRight(false);
    }

    /// <summary>Starts the cat's routines. Call it after each activation.</summary>
    public void ReactivateAnimation()
    {
        RestartAnimation();
        Alternate(_ssAnimation!);
        Start(MoveRoutine());
    }

    public void OnPressedParty() => _ssAnimation?.OnPressedParty();

    /// <summary>Lets a tapped cat move again.</summary>
    public void RestartAnimation() => _ssAnimation?.stopAlternate = false;

    public void KeepAwayFrom(PartyGardenAnimation other)
    {
        var away = Position - other.Position;
        if (_ssAnimation is { stopAlternate: false } && away.Length() is > 0 and < PersonalSpace)
            Position += Vector2.Normalize(away);
    }

    protected override void OnStep()
    {
        if (_ssAnimation is not { stopAlternate: false })
            return;
        if (Vector2.GreaterThanAny(Vector2.Abs(FromHome), Boundary))
        {
            TurnRight(FromHome.X < 0);
            Head(-FromHome);
        }
        if (_ssAnimation.IsPlay("walk"))
            Position += _velocity;
    }

    private static void Alternate(FlipbookAnimation animation)
    {
        var random = animation.Game.Random;
        animation.PlayAlternately(
            new AnimationParameter("walk", loop: false), new AnimationParameter("idle", loop: false),
            walk => walk.TimesPlay = random.Next(1, 3), idle => idle.TimesPlay = random.Next(1, 6), startRandomly: true);
    }

    private IEnumerator<Wait> MoveRoutine()
    {
        while (true)
        {
            TurnRondomly();
            MoveRandomly();
            yield return Wait.Seconds(MoveInterval * Between(0.9f, 1.1f));
        }
    }

    private void TurnRondomly()
    {
        if (Game.Random.Next(TurnOdds) == 0)
            TurnRight(!_facesRight);
    }

    private void MoveRandomly()
    {
        var drift = Between(FromHome.Y < -Boundary.Y ? 0 : -1, FromHome.Y > Boundary.Y ? 0 : 1);
        Head(new Vector2(_facesRight ? 1 : -1, drift));
    }

    private float Between(float min, float max) => float.Lerp(min, max, Game.Random.NextSingle());

    private void Head(Vector2 direction) => _velocity = Vector2.Normalize(direction) * _specForm!.combatVelocity;

    /// <summary>Characters are drawn facing left. Parts that must stay readable are mirrored back.</summary>
    private void TurnRight(bool isRight)
    {
        _facesRight = isRight;
        _feet.LocalScale = _feet.LocalScale with { X = isRight ? -_feet.LocalScale.Y : _feet.LocalScale.Y };
        _feet.Get<FlipbookFlipper>()?.Flip(isRight, isForce: false);
        foreach (var name in _specForm?.noFlippers ?? [])
            _ssAnimation?.Flipbook?.Part(name)?.IsMirrored = isRight;
    }
}
