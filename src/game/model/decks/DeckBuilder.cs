namespace Orvane.RecommendedOrganizations;

/// <summary>Chooses five units: the strongest, with the last slots limited in cost.</summary>
public static class DeckBuilder
{
    /// <summary>The cost caps of the last slot, the one before it, and so on. The cats cost 70 to 352.</summary>
    public static readonly IReadOnlyDictionary<ImportanceType, int[]> CostMap = new Dictionary<ImportanceType, int[]>
    {
        [ImportanceType.Strength] = [],
        [ImportanceType.Balance] = [100, 130],
        [ImportanceType.Cost] = [85, 100, 115, 130],
    };

    /// <summary>Returns one entry per slot; null where there are too few units.</summary>
    public static Party?[] GetRecommendParty(IEnumerable<Party> owned, RecommendationConfig config)
    {
        var units = owned
            .Where(party => config.elementType == ElementType.None || party.SpecForm.elementType == config.elementType)
            .OrderByDescending(party => (party.ComputeStrength(), party.SpecForm.cost, party.SpecForm.rarity, party.Id))
            .ToList();
        foreach (var (index, cap) in CostMap[config.importanceType].Index())
            ReplaceParty(units, Consts.DeckPartyCount - 1 - index, cap);
        return [.. Enumerable.Range(0, Consts.DeckPartyCount).Select(units.ElementAtOrDefault)];
    }

    /// <summary>
    /// Swaps a unit above the cap with the first reserve that fits. If none fits it takes the cheapest reserve, even a costlier one.
    /// </summary>
    private static void ReplaceParty(List<Party> units, int slot, int cap)
    {
        if (units.Count <= Consts.DeckPartyCount || units[slot].SpecForm.cost <= cap)
            return;
        var reserves = units[Consts.DeckPartyCount..];
        var replacement = reserves.Find(party => party.SpecForm.cost <= cap)
            ?? reserves.MinBy(party => (party.SpecForm.cost, -party.ComputeStrength()))!;
        units[units.IndexOf(replacement)] = units[slot];
        units[slot] = replacement;
    }
}
