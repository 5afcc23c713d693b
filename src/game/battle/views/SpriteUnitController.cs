/*
 * Plays attack and damage through an animator found among the unit's children and swaps the
 * picture of a child sprite; the other motions show nothing and just report true. Both child
 * components are looked up on first use and then kept, and a unit without one of them skips that
 * visual.
 */
namespace Orvane.Battles;

/// <summary>Shows a unit as a single sprite with attack and damage animations. Motion completion callbacks are never called.</summary>
public sealed class SpriteUnitController : UnitController
{
    private Animator? _animator;
    private WorldPicture? _spriteRenderer;

    public Animator? Animator => _animator ??= Object.InChildren<Animator>(includeInactive: true);
    public WorldPicture? SpriteRenderer => _spriteRenderer ??= Object.InChildren<WorldPicture>(includeInactive: true);

    public override void Initialize() { }

    public override bool PlayAttackMotion(Action<int>? onAction, Action? onFinishedPlay)
    {
        Animator?.Play("Attack", layer: 0, restart: true);
        // Runs at once with 0 instead of waiting for a point in the clip, and also when the unit
        // has no animator.
        onAction?.Invoke(0);
        return true;
    }

    public override bool PlayDamagedMotion(Action? onFinishedPlay = null)
    {
        Animator?.Play("Damaged", layer: 1, restart: true);
        return true;
    }

    public override bool PlayIdleMotion() => true;
    public override bool PlayWalkMotion() => true;
    public override bool PlayGladMotion() => true;
    public override bool PlayAppearMotion(Action? onFinishedPlay) => true;
    public override bool PlayShotMotion(Action? onFinishedPlay) => true;
    public override bool PlayCastingShotMotion() => true;
    public override bool PlaySpecialMotion(string motionName, Action<int>? onAction, Action? onFinishedPlay) => true;
    public override void SwitchStrikeMode(bool o) { }

    public override void SetSprite(Sprite? sprite)
    {
        if (SpriteRenderer is { } picture)
            picture.Sprite = sprite;
    }
}
