using System.Numerics;
using Orvane.Assets;

namespace Orvane.Battles;

/// <summary>A cat in the field, or the ship.</summary>
public interface IPartyUnit : IUnit
{
    UnitType UnitType { get; }

    /// <summary>Magic casts left.</summary>
    int RemainingShotCount { get; }

    void ExecuteKnockback(float power);
    void ExecuteBlow(Vector2 power);

    /// <summary>Damages the unit as a shot would.</summary>
    /// <param name="hitEffectInterval">Seconds between the hit effect and the damage.</param>
    void DamageByShot(
        IUnit owner, float value, GameObjectContainer? hitEffect, float hitEffectInterval, ElementType element, BoostProperties property);

    /// <summary>Fires the launchers on every client.</summary>
    void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, float value, BoostProperties property);
}
