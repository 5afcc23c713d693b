using System.Numerics;
using static Orvane.FlipbookAnimation;

namespace Orvane.PartyTops;

/// <summary>One place of a garden. Its cat alternates between walking and idling, and stays near the place.</summary>
public sealed class PartyGardenAnimation : Component
{
    private const float MoveInterval = 1;

    /// <summary>The odds against turning round at a change of course, to one.</summary>
    private const int ChangeRatio = 6;

    /// <summary>Cats that are closer than this move apart.</summary>
    private const float PersonalSpace = 130;

    // How far a cat strolls from home.
    private const float LeftBoundary = -60;
    private const float RightBoundary = 60;
    private const float UpperBoundary = 50;
    private const float LowerBoundary = -50;

    private static readonly RandomParameter WalkParam = new("walk", MinTimesPlay: 1, MaxTimesPlay: 3);
    private static readonly RandomParameter IdleParam = new("idle", MinTimesPlay: 1, MaxTimesPlay: 6);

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

    private Vector2 Home => _homePosition ??= Position;
    private Vector2 CurrentRelativePosition => Position - Home;
    private float SpeedRate => _specForm!.combatVelocity;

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

    /// <summary>Turns the cat and sends it towards a position in the garden, until its next change of course.</summary>
    public void MoveForLocal(Vector2 target)
    {
        TurnRight(target.X > Position.X);
        Head(target - Position);
    }

    /// <summary>The same for a position in the world.</summary>
    public void MoveForGlobal(Vector3 target) => MoveForLocal(Object.Parent!.ToLocal(target).AsVector2());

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
        if (CurrentRelativePosition is { X: < LeftBoundary or > RightBoundary } or { Y: < LowerBoundary or > UpperBoundary })
            MoveForLocal(Home);
        if (_ssAnimation.IsPlay("walk"))
            Position += _velocity;
    }

    private static void Alternate(FlipbookAnimation animation)
    {
        animation.PlayAlternately(
            WalkParam.AnimationParam, IdleParam.AnimationParam, ActionForParam(WalkParam), ActionForParam(IdleParam), startRandomly: true);

        Action<AnimationParameter> ActionForParam(RandomParameter range) =>
            play => play.TimesPlay = animation.Game.Random.Next(range.MinTimesPlay, range.MaxTimesPlay);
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
        if (Game.Random.Next(ChangeRatio + 1) == 0)
            TurnRight(!_facesRight);
    }

    private void MoveRandomly()
    {
        var y = CurrentRelativePosition.Y;
        var drift = Between(y < LowerBoundary ? 0 : -1, y > UpperBoundary ? 0 : 1);
        Head(new Vector2(_facesRight ? 1 : -1, drift));
    }

    private float Between(float min, float max) => float.Lerp(min, max, Game.Random.NextSingle());

    private void Head(Vector2 direction) => _velocity = Vector2.Normalize(direction) * SpeedRate;

    /// <summary>Characters are drawn facing left. Parts that must stay readable are mirrored back.</summary>
    private void TurnRight(bool isRight)
    {
        _facesRight = isRight;
        _feet.LocalScale = _feet.LocalScale with { X = isRight ? -_feet.LocalScale.Y : _feet.LocalScale.Y };
        _feet.Get<FlipbookFlipper>()?.Flip(isRight, isForce: false);
        foreach (var name in _specForm?.noFlippers ?? [])
            _ssAnimation?.Flipbook?.Part(name)?.IsMirrored = isRight;
    }

    /// <summary>A motion that is repeated a random number of times. The maximum is exclusive.</summary>
    private sealed record RandomParameter(string Motion, int MinTimesPlay, int MaxTimesPlay)
    {
        /// <summary>A new instance each time, because each cat's repeat count is written into it.</summary>
        public AnimationParameter AnimationParam => new(Motion, loop: false);
    }
}
