using System.Numerics;

namespace Orvane.Battles;

/// <summary>Steers landed cats apart, so that those attacking the same enemy do not hide each other.</summary>
internal static class Separation
{
    /// <summary>Scales the push so that it is at full strength when two cats overlap by half.</summary>
    private const float Gain = 2;

    /// <summary>The space that a cat and its gauge occupy.</summary>
    private static readonly Vector2 PersonalSpace = new(1.3f, 0.9f);

    /// <summary>The sideways push from nearby friends on a cat at this position and heading, of length 0 to 1.</summary>
    public static Vector2 GetPush(PartyUnit cat, Vector2 place, Vector2 heading)
    {
        if (heading == Vector2.Zero || UnitManager.Instance is not { } units)
            return Vector2.Zero;
        heading = Vector2.Normalize(heading);
        var side = new Vector2(-heading.Y, heading.X);
        var push = 0f;
        foreach (var friend in units.CombatParties)
        {
            var distance = place - friend.Body.Position;
            var nearness = 1 - (distance / PersonalSpace).Length();
            if (friend == cat || friend.IsDefenseLine || nearness <= 0)
                continue;
            var offset = Vector2.Dot(distance, side);
            // Cats that are exactly in line separate by creation order.
            var isLeft = MathF.Abs(offset) > 0.01f ? offset > 0 : cat.Object.Id > friend.Object.Id;
            push += isLeft ? nearness : -nearness;
        }
        return side * Math.Clamp(push * Gain, -1, 1);
    }
}
