using System.Globalization;
using System.Numerics;
using Orvane.Assets;
using Orvane.Battles;
using Orvane.Battles.Shots;

namespace Orvane;

/// <summary>
/// How a unit fires: what its shots are like and whom they hit. The kinds that derive from it say how many fly where; some heal or put
/// effects on somebody without any shot.
/// </summary>
public abstract class ShotLauncherForm : Form
{
    /// <summary>What a shot looks like and touches with. A template may bring a class of shot of its own.</summary>
    public readonly GameObjectContainer shotPrefab = new();

    /// <summary>Goes with every shot.</summary>
    public readonly GameObjectContainer shotEffectPrefab = new();

    /// <summary>Is seen on whom a shot hits or heals.</summary>
    public readonly GameObjectContainer hitEffectPrefab = new();

    public readonly float hitEffectInterval;

    // The collider that a shot gets: a box, or a circle when there is no size, or none.
    public readonly Vector2 colliderOffset;
    public readonly Vector2 colliderSize;
    public readonly float colliderRadius;
    public readonly bool colliderTrigger;

    public readonly bool isKinematic;
    public readonly bool destroyOnFoeCollide;
    public readonly bool destroyWhenGoOffScreen;

    /// <summary>Seconds after which a shot is gone; 0 for no limit.</summary>
    public readonly float duration;

    /// <summary>Seconds before a shot hits the same unit again.</summary>
    public readonly float hitInterval;

    public readonly ShotParentType parentType;
    public readonly bool hazardWall;

    /// <summary>The element of the shots, when <see cref="validElementType"/> says so; else they take that of the unit.</summary>
    public readonly ElementType elementType;

    /// <inheritdoc cref="elementType"/>
    public readonly bool validElementType;

    public readonly HitSquadType hitSquadType;

    /// <summary>Whether <see cref="relativeCharacterType"/> says whom the shots hit.</summary>
    public readonly bool isValidRelativeCharacterType;

    /// <inheritdoc cref="isValidRelativeCharacterType"/>
    public readonly RelativeCharacterType relativeCharacterType;

    public readonly bool isExceptDefenseLine;

    /// <summary>What whoever is hit gets, the ship excepted.</summary>
    public readonly StatusEffectContainers effects = new();

    /// <summary>What a shot hangs under.</summary>
    public enum ShotParentType
    {
        UnitManager = 0,
        Unit = 1,
    }

    public StatusEffectForm?[] Effects => effects.Forms;

    /// <summary>Fires. It happens in the game of every player of the room, with the same id.</summary>
    /// <param name="strikedUnit">Who touched the unit and so made it fire, if anybody.</param>
    /// <param name="id">Several shots of one launch are told apart by a number behind it.</param>
    /// <param name="value">The strength.</param>
    /// <param name="property">The kind of damage.</param>
    public abstract void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property);

    /// <summary>Makes a shot of the class; none when there is no template.</summary>
    protected T? CreateShot<T>(IUnit unit, string id, Vector3 position, float value, BoostProperties property)
        where T : Shot
    {
        if (shotPrefab.Asset is not { } template)
            return null;
        var made = template.Make(parentType == ShotParentType.Unit ? unit.Object : IBattle.Instance.Field);
        made.Position = position;
        made.Rotation = Quaternion.Identity;
        shotEffectPrefab.Asset?.Make(made);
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
