namespace Orvane.Server;

/// <summary>Record lookups for a player's cat.</summary>
internal static class UnitRecords
{
    /// <summary>The spec of the cat's current evolution stage, or null if there is no record.</summary>
    public static PartySpecForm? SpecOf(this Records records, Unit unit) =>
        records.Find<PartyForm>(unit.PartyId) is { } form && unit.EvolvedCount < form.Stages.Length
            ? records.Find<PartySpecForm>(form.Stages[unit.EvolvedCount])
            : null;

    /// <summary>The experience that the cat's next levels take in total, or 0 if there is no record.</summary>
    public static int ExperienceFor(this Records records, Unit unit, int levels) =>
        records.SpecOf(unit) is { } spec && records.Find<PartyLevelupCostsForm>(spec.LevelCosts) is { } costs
            ? Enumerable.Range(unit.Level, levels).Sum(level => costs[level])
            : 0;

    /// <summary>One of the prices that depend on a cat's rarity, or 0 if there is no record.</summary>
    public static int PriceOf(this Records records, PartySpecForm spec, Func<RarityTypeTableForm, int[]> prices) =>
        records.Find<RarityTypeTableForm>(spec.RarityTable) is { } table && Array.IndexOf(table.Rarities, spec.Rarity) is >= 0 and var index
            ? prices(table)[index]
            : 0;

    /// <summary>The level cap: ten levels per star, plus five per grade-up.</summary>
    public static int MaxLevelOf(this Records records, Unit unit) =>
        10 * (int)(records.SpecOf(unit)?.Rarity ?? Rarity.UltraRare) + 5 * unit.GradeUpCount;
}
