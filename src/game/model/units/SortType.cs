namespace Orvane;

/// <summary>What a unit list is ordered by.</summary>
/// <remarks>
/// A new one also needs its name and its value in PartySort.Rules.cs, its label in <c>PartyHelper.SetLabel</c>, and a choice in
/// units/PartySort.xml, in the order of the values.
/// </remarks>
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
