using System.Numerics;
using Orvane.Assets;

namespace Orvane.Battles;

/// <summary>A cat in the field, or the ship.</summary>
public interface IPartyUnit : IUnit
{
    UnitType UnitType { get; }

    /// <summary>How often the cat can still use its magic.</summary>
    int RemainingShotCount { get; }

    void ExecuteKnockback(float power);
    void ExecuteBlow(Vector2 power);

    /// <summary>Hits the unit as a shot would.</summary>
    /// <param name="hitEffectInterval">Seconds between two sights of the effect.</param>
    void DamageByShot(
        IUnit owner, float value, GameObjectContainer? hitEffect, float hitEffectInterval, ElementType element, BoostProperties property);

    /// <summary>Fires in every player's game.</summary>
    void LaunchShots(IReadOnlyList<ShotLauncherForm?> launchers, float value, BoostProperties property);
}
