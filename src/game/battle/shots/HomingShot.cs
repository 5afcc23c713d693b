using System.Numerics;

namespace Orvane.Battles.Shots;

/// <summary>A shot that steers toward the nearest foe and hits only that unit.</summary>
public sealed class HomingShot : Shot
{
    private Unit? _target;

    public ShotStructure Structure { get; set; } = new();

    protected override void Hit(Unit unit, CollisionType type)
    {
        if (type == CollisionType.Enter && unit == _target)
            base.Hit(unit, type);
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        var angle = Owner.Controller.Flipped ? -Structure.velocityAngle : Structure.velocityAngle;
        Body.Velocity = Vector2.TransformNormal(Structure.velocity, Matrix3x2.CreateRotation(float.DegreesToRadians(angle)));
    }

    protected override void OnStep()
    {
        if (IBattle.Instance.IsPause || !Owner.IsAlive())
            return;
        if (_target is not { IsDestroyed: false, Life: >= 1, IsDefenseLine: false })
            _target = (Owner as Unit)?.FindNearest(RelativeCharacterType.Foes, Object.Position) ?? UnitManager.Instance?.DefenseLine;
        if (_target is null)
            return;
        var toTarget = _target.Body.Position - Position;
        var isLeft = Body.Velocity.X * toTarget.Y - Body.Velocity.Y * toTarget.X >= 0;
        var turn = float.DegreesToRadians(Structure.velocityAngle) * (float)Time.StepLength;
        Physics2DUtil.AddVelocityAngle(Body, isLeft ? turn : -turn);
    }

    public sealed class ShotStructure
    {
        /// <summary>Both the initial rotation of the velocity, in degrees, and the turn rate, in degrees per second.</summary>
        public readonly float velocityAngle;
        public readonly Vector2 velocity;
    }
}
