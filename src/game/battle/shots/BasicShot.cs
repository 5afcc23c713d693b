using System.Numerics;

namespace Orvane.Battles.Shots;

/// <summary>A shot that flies straight, optionally rotating or following its unit.</summary>
public class BasicShot : Shot
{
    public enum OptionalType
    {
        None = 0,

        /// <summary>Points at the corner of the field opposite the unit.</summary>
        OppositeCorner = 1,

        /// <summary>Mirrors the direction of flight when the unit is flipped.</summary>
        Flipping = 2,
    }

    public ShotStructure Structure { get; set; } = new();

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        var isFlipped = Structure.optionalType == OptionalType.Flipping && Owner.Controller.Flipped;
        Body.Velocity = isFlipped ? Structure.velocity with { X = -Structure.velocity.X } : Structure.velocity;
        Object.LocalAngle = Angle();
        Object.Position = Owner.Object.ToWorld(new Vector3(Structure.offset, 0));
    }

    protected override void OnStep()
    {
        if (IBattle.Instance.IsPause)
            return;
        Object.LocalAngle = Angle();
        if (Structure.obsequence && Owner.IsAlive())
            Object.Position = Owner.Object.Position + new Vector3(Structure.offset, 0);
    }

    private float Angle()
    {
        var (from, to) = Owner.IsAlive() && Structure.rotationDuration > 0 && Owner.Controller.Flipped
            ? (Structure.lastAngle, Structure.firstAngle)
            : (Structure.firstAngle, Structure.lastAngle);
        var angle = from;
        if (Structure.rotationDuration > 0)
        {
            var part = Math.Clamp((Age - Structure.rotationInterval) / Structure.rotationDuration, 0, 1);
            angle += MathF.IEEERemainder(to - from, 360) * part;
        }
        return Structure.optionalType == OptionalType.OppositeCorner && Owner.IsAlive() ? angle + CornerAngle() : angle;
    }

    private float CornerAngle()
    {
        var delta = Owner.Object.Position - new Vector3(IBattle.Instance.CenterPosition, 0);
        return (delta.X > 0 ? -1 : 1) * (delta.Y > 0 ? 45 : 135);
    }

    public sealed class ShotStructure
    {
        /// <summary>Whether the shot follows its unit.</summary>
        public readonly bool obsequence;

        /// <summary>Offset from the unit.</summary>
        public readonly Vector2 offset;
        public readonly float firstAngle;
        public readonly Vector2 velocity;

        /// <summary>Seconds in which the shot turns from the first angle to the last; 0 for no turn.</summary>
        public readonly float rotationDuration;
        public readonly float lastAngle;

        /// <summary>Seconds before it begins to turn.</summary>
        public readonly float rotationInterval;

        /// <summary>Seconds between the shot before and this one.</summary>
        public readonly float interval;
        public readonly OptionalType optionalType;
    }
}

/// <summary>Pulls foes toward the unit.</summary>
public sealed class MagnetShot : BasicShot
{
    /// <summary>Foes within this squared distance are not pulled further.</summary>
    private const float MinSquaredDistance = 1.5f;
    private const float Velocity = 1.75f;

    protected override void OnStep()
    {
        if (IBattle.Instance.IsPause || !Owner.IsAlive())
            return;
        foreach (var foe in Owner.FindCombatTargets(TargetType.Foes).Cast<Unit>())
        {
            var delta = new Vector2(Owner.Object.Position.X, Owner.Object.Position.Y) - foe.Body.Position;
            if (delta.LengthSquared() > MinSquaredDistance && !foe.Status.HasBitOptions(UnitStatus.BitOptions.AntiMagnet))
                foe.Body.MoveTo(foe.Body.Position + Vector2.Normalize(delta) * Velocity * (float)Time.StepLength);
        }
    }
}
