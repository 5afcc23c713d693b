/*
 * Calculates the bonuses once from all units together and gives each unit the same result in place
 * of its earlier bonuses.
 */
namespace Orvane;

/// <summary>Applies bond bonuses to the units of a battle.</summary>
public static class BondBonusHelper
{
    public static List<Party> GetParties(IReadOnlyDictionary<int, Party?[]> parties) =>
        [.. parties.Values.SelectMany(units => units).OfType<Party>()];

    public static void SetBondBonus(IReadOnlyDictionary<int, Party?[]> parties) => SetBondBonus(GetParties(parties));

    public static void SetBondBonus(IReadOnlyCollection<Party> parties)
    {
        var bonuses = BondBonusForm.CalculateDeck([.. parties]);
        foreach (var party in parties)
        {
            // Without this, a repeated call would add to the earlier bonuses.
            party.ClearBondBonuses();
            party.AddBondBonuses(bonuses);
        }
    }
}
