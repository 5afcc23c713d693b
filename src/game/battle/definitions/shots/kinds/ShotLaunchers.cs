using System.Numerics;
using Orvane.Battles;
using Orvane.Battles.Shots;

namespace Orvane.ShotLaunchers;

/// <summary>Fires a sequence of shots, each with its own trajectory.</summary>
public sealed class BasicLauncher : ShotLauncherForm
{
    private readonly BasicShot.ShotStructure[] _structures = [];

    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property) =>
        unit.Start(ShootAll(unit, id, position, value, property));

    private IEnumerator<Wait> ShootAll(IUnit unit, string id, Vector3 position, float value, BoostProperties property)
    {
        for (var i = 0; i < _structures.Length; i++)
        {
            if (i > 0 && _structures[i].interval > 0)
                yield return new WaitForBattleTime(_structures[i].interval);
            if (CreateShot<BasicShot>(unit, Numbered(id, i), position, value, property) is not { } shot)
                continue;
            shot.Object.LocalAngle = _structures[i].firstAngle;
            shot.Structure = _structures[i];
        }
    }
}

/// <summary>Fires several homing shots at once.</summary>
public sealed class HomingLauncher : ShotLauncherForm
{
    private readonly HomingShot.ShotStructure[] _structures = [];

    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        for (var i = 0; i < _structures.Length; i++)
        {
            if (CreateShot<HomingShot>(unit, Numbered(id, i), position, value, property) is not { } shot)
                continue;
            shot.Object.LocalAngle = _structures[i].velocityAngle;
            shot.Structure = _structures[i];
        }
    }
}

/// <summary>Fires a sequence of shots spread evenly around a circle.</summary>
public sealed class DirectionLauncher : ShotLauncherForm
{
    private readonly int _shotCount;
    private readonly float _velocity;

    /// <summary>In degrees.</summary>
    private readonly float _initialAngle;

    /// <summary>Whether the shots are rotated to face their direction of travel.</summary>
    private readonly bool _lookingVelocity;

    private readonly float _interval;
    private readonly GenerationOrder _generationOrder;

    private enum GenerationOrder
    {
        Clockwise = 0,
        Anticlockwise = 1,
    }

    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property) =>
        unit.Start(ShootAll(unit, id, position, value, property));

    /// <summary>The firing order is reversed when the unit is flipped.</summary>
    private IEnumerator<Wait> ShootAll(IUnit unit, string id, Vector3 position, float value, BoostProperties property)
    {
        var isAnticlockwise = _generationOrder == GenerationOrder.Anticlockwise != unit.Controller.Flipped;
        for (var i = 0; i < _shotCount; i++)
        {
            var place = isAnticlockwise || i == 0 ? i : _shotCount - i;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(_initialAngle) + place * MathF.Tau / _shotCount);
            if (CreateShot<Shot>(unit, Numbered(id, place), position, value, property) is { } shot)
            {
                if (_lookingVelocity)
                    shot.Object.LocalAngle = float.RadiansToDegrees(MathF.Atan2(sin, cos)) + 90;
                shot.Body.Velocity = new Vector2(cos, sin) * _velocity;
            }
            if (_interval > 0)
                yield return new WaitForBattleTime(_interval);
        }
    }
}

/// <summary>Hits every target within an expanding circle.</summary>
public sealed class CircularRangeLauncher : ShotLauncherForm
{
    public readonly float radius;
    public readonly float fullTime;
    public readonly float disabledTime;

    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        if (CreateShot<CircularRangeShot>(unit, id, position, value, property) is not { } shot)
            return;
        shot.radius = radius;
        shot.fullTime = fullTime;
        shot.disabledTime = disabledTime;
    }
}

/// <summary>Hits within a sequence of short-lived boxes at the unit's position.</summary>
public sealed class MultiColliderLauncher : ShotLauncherForm
{
    private readonly MultiColliderShot.ShotStructure[] _structures = [];

    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        if (!unit.IsAlive() || CreateShot<MultiColliderShot>(unit, id, Vector3.Zero, value, property) is not { } shot)
            return;
        shot.Object.LocalPosition = unit.Object.LocalPosition;
        shot.Structures = _structures;
    }
}

/// <summary>Creates one shot whose template defines all its behaviour.</summary>
public sealed class PureLauncher : ShotLauncherForm
{
    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        if (unit.IsAlive())
            CreateShot<Shot>(unit, id, Vector3.Zero, value, property);
    }
}

/// <summary>Creates a shot that orbits the unit.</summary>
public sealed class SatelliteLauncher : ShotLauncherForm
{
    private readonly float _angle;
    private readonly float _angularVelocity;
    private readonly float _distance;
    private readonly float _speed;

    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        if (!unit.IsAlive() || CreateShot<SatelliteShot>(unit, id, position, value, property) is not { } shot)
            return;
        shot.Angle = _angle;
        shot.AngularVelocity = _angularVelocity;
        shot.Distance = _distance;
        shot.Speed = _speed;
    }
}

// Launchers that create no shot. They run on every client, so each must make sure that only one of them applies the result.

/// <summary>Heals the unit's allies of the form's element. Each client heals only the units it owns.</summary>
public sealed class ElementHeal : ShotLauncherForm
{
    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        foreach (var friend in unit.FindCombatTargets(TargetType.Friends))
        {
            if (friend != unit && friend.IsMine && friend.Status.elementType == elementType)
                HealUtil.Heal(unit, friend, value, hitEffectPrefab);
        }
    }
}

/// <summary>Heals the unit itself.</summary>
public sealed class SelfHeal : ShotLauncherForm
{
    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        if (unit.IsMine)
            HealUtil.Heal(unit, unit, value, hitEffectPrefab);
    }
}

/// <summary>Applies the form's effects to the unit itself or to the unit that triggered the launch.</summary>
public sealed class StatusEffectAttacher : ShotLauncherForm
{
    private readonly bool _selfAttaching;

    public override void Shoot(IUnit unit, IUnit? strikedUnit, string id, Vector3 position, float value, BoostProperties property)
    {
        var target = _selfAttaching ? unit : strikedUnit;
        // Every client runs the launcher. The one that controls the target adds and starts the effects on all.
        if (!target.IsAlive() || !target.IsMine)
            return;
        if (target == unit)
        {
            target.AddStatusEffects(unit, Effects, value, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.FinishedStrike);
            return;
        }
        target.AddStatusEffects(unit, Effects, value, StatusEffect.UseType.Magic, StatusEffectForm.CallOnMethod.None);
        target.CallOnStrikeFriend(unit);
    }
}
