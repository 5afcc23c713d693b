/*
 * Classifies units by rarity, type, gender and launch behaviour, and names the states of a special
 * combat.
 */
namespace Orvane;

public enum RarityType
{
    None = 0,
    Normal = 1,
    Rare = 2,
    HighRare = 3,
    SuperRare = 4,
    UltraRare = 5,
}

/// <summary>
/// None is last here and in GenderType, so an unset field reads as Speed or Male, not None.
/// </summary>
public enum UnitType
{
    Speed = 0,
    Power = 1,
    Stamina = 2,
    Balance = 3,
    Magician = 4,
    None = 5,
}

public enum GenderType
{
    Male = 0,
    Female = 1,
    Unknown = 2,
    None = 3,
}

/// <summary>What happens when a launched unit hits an enemy.</summary>
public enum StrikeType
{
    Reflecting = 0,
    Penetration = 1,
    Adsorption = 2,
}

public enum StrikeMovementType
{
    Normal = 0,
    Curve = 1,
    Homing = 2,
}

public enum SpecialCombatState
{
    None = 0,
    Ready = 1,
    Go = 2,
}
