using System.Numerics;

namespace Orvane.Battles.Shots;

/// <summary>Something that a unit has fired.</summary>
[Needs(typeof(Body))]
public class Shot : Component
{
    public ElementType elementType;
    public BoostProperties property = BoostProperties.Magic;
    public bool isHazardWall;

    /// <summary>The same in every player's game.</summary>
    public string Id { get; private set; } = "";
    public IUnit Owner { get; private set; } = null!;
    public float Value { get; private set; }
    public ShotLauncherForm Form { get; private set; } = null!;
    public Body Body => Object.Get<Body>()!;

    /// <summary>Comes right after the shot was made, before its first frame.</summary>
    public void Initialize(ShotLauncherForm form, IUnit owner, string id, float value, bool hazardWall, BoostProperties boostProperty)
    {
        Form = form;
        Owner = owner;
        Id = id;
        Value = value;
        isHazardWall = hazardWall;
        property = boostProperty;
        Body.IsKinematic = form.isKinematic;
    }
}

/// <summary>Flies straight, and may turn or go with its unit meanwhile.</summary>
public class BasicShot : Shot
{
    public enum OptionalType
    {
        None = 0,

        /// <summary>Points to the corner of the field that lies opposite the unit.</summary>
        OppositeCorner = 1,

        /// <summary>Flies the other way when the unit looks the other way.</summary>
        Flipping = 2,
    }

    public ShotStructure Structure { get; set; } = new();

    public sealed class ShotStructure
    {
        /// <summary>The shot goes with its unit.</summary>
        public readonly bool obsequence;

        /// <summary>From the unit.</summary>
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

/// <summary>Turns toward the nearest foe.</summary>
public class HomingShot : Shot
{
    public ShotStructure Structure { get; set; } = new();

    public sealed class ShotStructure
    {
        /// <summary>Degrees by which the velocity is turned at first, and by which the shot can turn in a second.</summary>
        public readonly float velocityAngle;
        public readonly Vector2 velocity;
    }
}

/// <summary>Hits within boxes that come and go.</summary>
public class MultiColliderShot : Shot
{
    public IReadOnlyList<ShotStructure> Structures { get; set; } = [];

    public sealed class ShotStructure
    {
        public readonly Vector2 position;
        public readonly Vector2 size;

        /// <summary>Seconds after the shot's start.</summary>
        public readonly float interval;
        public readonly float duration;
        public readonly float angle;
    }
}

/// <summary>Hits within a circle that grows.</summary>
public class CircularRangeShot : Shot
{
    public float radius;

    /// <summary>Seconds in which the circle grows.</summary>
    public float fullTime;

    /// <summary>Seconds after which it hits nobody any more.</summary>
    public float disabledTime;
}

/// <summary>Circles around its unit.</summary>
public class SatelliteShot : Shot
{
    public float Angle { get; set; }
    public float AngularVelocity { get; set; }
    public float Distance { get; set; }
    public float Speed { get; set; }
}
