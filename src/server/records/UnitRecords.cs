namespace Orvane.Server;

/// <summary>What the records say of a player's cat.</summary>
internal static class UnitRecords
{
    /// <summary>What it is in its stage of evolution; none when the content doesn't know it.</summary>
    public static PartySpecForm? SpecOf(this Records records, Unit unit) =>
        records.Find<PartyForm>(unit.PartyId) is { } form && unit.EvolvedCount < form.Stages.Length
            ? records.Find<PartySpecForm>(form.Stages[unit.EvolvedCount])
            : null;

    /// <summary>Ten levels a star, and five more for each time the cat went over its limit.</summary>
    public static int MostLevelOf(this Records records, Unit unit) =>
        10 * (int)(records.SpecOf(unit)?.Rarity ?? Rarity.UltraRare) + 5 * unit.GradeUpCount;
}
