using System.Globalization;
using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;
using Orvane.Battles.Shots;

namespace Orvane;

/// <summary>
/// Defines a unit's shots and what they hit. Subclasses decide the number and paths of the shots; some heal or apply effects
/// without creating a shot.
/// </summary>
public abstract class ShotLauncherForm : Form
{
    /// <summary>Template of the shot's visuals and colliders. It may include its own <see cref="Shot"/> subclass.</summary>
    public readonly GameObjectContainer shotPrefab = new();

    /// <summary>Particle attached to every shot.</summary>
    public readonly GameObjectContainer shotEffectPrefab = new();

    /// <summary>Particle shown on a unit that is hit or healed.</summary>
    public readonly GameObjectContainer hitEffectPrefab = new();

    public readonly float hitEffectInterval;

    // The shot's collider: a box if it has a size, otherwise a circle if it has a radius, otherwise none is added.
    public readonly Vector2 colliderOffset;
    public readonly Vector2 colliderSize;
    public readonly float colliderRadius;
    public readonly bool colliderTrigger;

    public readonly bool isKinematic;
    public readonly bool destroyOnFoeCollide;
    public readonly bool destroyWhenGoOffScreen;

    /// <summary>Lifetime of a shot in seconds; 0 for no limit.</summary>
    public readonly float duration;

    /// <summary>Seconds before a shot hits the same unit again.</summary>
    public readonly float hitInterval;

    public readonly ShotParentType parentType;
    public readonly bool hazardWall;

    /// <summary>The shots' element if <see cref="validElementType"/> is set; otherwise they use the unit's.</summary>
    public readonly ElementType elementType;

    /// <inheritdoc cref="elementType"/>
    public readonly bool validElementType;

    public readonly HitSquadType hitSquadType;

    /// <summary>Whether <see cref="relativeCharacterType"/> selects the side the shots hit.</summary>
    public readonly bool isValidRelativeCharacterType;

    /// <inheritdoc cref="isValidRelativeCharacterType"/>
    public readonly RelativeCharacterType relativeCharacterType;

    public readonly bool isExceptDefenseLine;

    /// <summary>Effects applied to every unit that is hit, except the ship.</summary>
    public readonly StatusEffectContainers effects = new();

    /// <summary>The object a shot is parented to.</summary>
    public enum ShotParentType
    {
        UnitManager = 0,
        Unit = 1,
    }

    public StatusEffectForm?[] Effects => effects.Forms;

    /// <summary>Fires. Runs on every client in the room with the same id.</summary>
    /// <param name="strikedUnit">The unit whose touch triggered the launch, or null.</param>
    /// <param name="id">Id of the launch. Multiple shots append a number to it.</param>
    /// <param name="value">The strength.</param>
    /// <param name="property">The type of damage.</param>
    public abstract void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property);

    /// <summary>Creates a shot, or returns null when the form has no template.</summary>
    protected T? CreateShot<T>(IUnit unit, string id, Vector3 position, float value, BoostProperties property)
        where T : Shot
    {
        if (shotPrefab.Asset is not { } template)
            return null;
        var made = template.Instantiate(parentType == ShotParentType.Unit ? unit.Object : IBattle.Instance.Field);
        made.Position = position;
        made.Rotation = Quaternion.Identity;
        shotEffectPrefab.Asset?.Instantiate(made);
        AddCollider(made);

        var shot = made.GetOrAdd<T>();
        shot.elementType = validElementType ? elementType : unit.Status.elementType;
        shot.Initialize(this, unit, id, value, hazardWall, property);
        return shot;
    }

    /// <summary>The id of one of several shots.</summary>
    protected static string Numbered(string id, int number) => string.Create(CultureInfo.InvariantCulture, $"{id}{number}");

    private void AddCollider(GameObject shot)
    {
        Collider? collider = null;
        if (colliderSize != Vector2.Zero)
        {
            var box = shot.Add<BoxCollider>();
            box.Size = colliderSize;
            collider = box;
        }
        else if (colliderRadius > 0)
        {
            var circle = shot.Add<CircleCollider>();
            circle.Radius = colliderRadius;
            collider = circle;
        }
        if (collider is null)
            return;
        collider.Offset = colliderOffset;
        collider.IsTrigger = colliderTrigger;
    }
}

public sealed class ShotLauncherContainer : Container<ShotLauncherForm>;

public sealed class ShotLauncherContainers : Containers<ShotLauncherContainer, ShotLauncherForm>;
