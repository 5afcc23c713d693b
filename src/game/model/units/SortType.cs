namespace Orvane;

/// <summary>What a unit list is ordered by.</summary>
public enum SortType
{
    None = 0,
    Date = 1,
    Rarity = 2,
    Level = 3,
    Cost = 4,
    Life = 5,
    CombatAttack = 6,
    StrikeAttack = 7,
    MagicPower = 8,
    ElementType = 9,
    UnitType = 10,
    Id = 11,
}
