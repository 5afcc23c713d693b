namespace Orvane.Battles;

/// <summary>Keeps an object before all units. Among its like, who stands lower stands in front.</summary>
public sealed class InfrontObject : Component
{
    /// <summary>The field is 16 high, so nobody's height comes near it.</summary>
    public const float _z = -100;

    protected override void OnLate() => Object.Position = Object.Position with { Z = _z + Object.Position.Y };
}

/// <summary>Keeps an object behind all units, as their shadows.</summary>
public sealed class BehindObject : Component
{
    public const float _z = 100;

    /// <summary>How high above the ground the unit is. Its shadow is not.</summary>
    public float Height { get; set; }

    protected override void OnLate()
    {
        var place = Object.Position;
        Object.Position = new(place.X, place.Y - Height, _z + place.Y - Height);
    }
}
