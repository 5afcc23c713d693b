namespace Orvane.Packing.Checks;

internal sealed class UnitRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        var families = records.Of<PartyForm>().ToDictionary(family => family.id);
        foreach (var family in families.Values)
        {
            // Rewards load a unit's skin by its family id, and bonds look that id up among the ids of evolution stages.
            if (family.BaseSpecForm?.id != family.id)
                records.Fault(family, "_parties: A family must have the id of its first stage.");
            foreach (var spec in family.Forms.Skip(1).Where(spec => families.ContainsKey(spec!.id)))
                records.Fault(family, $"_parties: Stage {spec!.id} has the id of another family.");
        }

        foreach (var spec in records.Of<PartySpecForm>())
        {
            if (spec.strikeMoveLength <= 0)
                records.Fault(spec, "strikeMoveLength: Must be positive.");
            if (spec.requiredCountsOfEvolutiveItem.Length != spec.EvolutiveItems.Length)
                records.Fault(spec, "requiredCountsOfEvolutiveItem: Each item needs one count.");
            var owner = families.Values.FirstOrDefault(family => family.Forms.Contains(spec));
            if (owner is null)
                records.Fault(spec, "No PartyForm lists this stage.");
            else if (spec.LevelBonus is { } bonus && bonus.id != owner.id)
                records.Fault(spec, "_levelBonus: Must have the id of the unit's family, by which friend lists look it up.");
            if (!Consts.MaxLevels.TryGetValue(spec.rarity, out var maxLevels))
                records.Fault(spec, "rarity: A unit needs one.");
            else if (spec.LevelupCosts is not { } costs || !Enumerable.Range(1, maxLevels[^1]).All(costs.Has))
                records.Fault(spec, "_levelupCosts: Some level of the unit has no price.");
            if (spec.RarityTypeTable?.Has(spec.rarity) != true)
                records.Fault(spec, "_rarityTypeTable: The unit's rarity has no prices.");
        }
    }
}
