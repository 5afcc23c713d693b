using System.Numerics;
using Orvane.Assets;

namespace Orvane;

/// <summary>The default geometry of enemies, by size.</summary>
public sealed class EnemySizeConstructions : DataAsset
{
    /// <summary>One for each <see cref="SizeType"/>.</summary>
    public readonly EnemySizeConstruction[] constructions = [];

    public static EnemySizeConstructions Load() => Asset.Load<EnemySizeConstructions>("EnemySizeConstructions.asset")!;

    public EnemySizeConstruction this[int index] => constructions[index];
}

/// <summary>The geometry of one enemy size. Positions are relative to the enemy's feet.</summary>
public sealed class EnemySizeConstruction
{
    public readonly Collider colliderSize = new();

    // Sensor centres, used when the enemy's record specifies none.
    public readonly Vector2 attackTriggerRange;
    public readonly Vector2 areaBlastRange;
    public readonly Vector2 escapeTriggerRange;

    public readonly Vector2 pivot;

    /// <summary>Position of the part that is mirrored when the enemy turns.</summary>
    public readonly Vector2 flipper;

    /// <summary>Centre of the collider that other units push against.</summary>
    public readonly Vector2 flipperCollider;

    public readonly Vector2 balloonPosition;

    public static void Resize(CircleCollider collider, Vector2 offset, float radius) =>
        (collider.Offset, collider.Radius) = (offset, radius);

    public sealed class Collider
    {
        public readonly Vector2 size;
        public readonly Vector2 offset;

        public bool IsEmpty => size == Vector2.Zero && offset == Vector2.Zero;

        public void Resize(BoxCollider collider) => (collider.Offset, collider.Size) = (offset, size);
    }
}
