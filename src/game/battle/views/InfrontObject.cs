namespace Orvane.Battles;

/// <summary>Draws an object in front of all units. Among such objects, lower ones are in front.</summary>
public sealed class InfrontObject : Component
{
    /// <summary>Far outside the units' depth range, which spans the field's height of 16.</summary>
    public const float _z = -100;

    protected override void OnLate() => Object.Position = Object.Position with { Z = _z + Object.Position.Y };
}

/// <summary>Draws an object, such as a shadow, behind all units.</summary>
public sealed class BehindObject : Component
{
    public const float _z = 100;

    /// <summary>The unit's height above the ground, subtracted so that the shadow stays on the ground.</summary>
    public float Height { get; set; }

    protected override void OnLate()
    {
        var place = Object.Position;
        Object.Position = new(place.X, place.Y - Height, _z + place.Y - Height);
    }
}
