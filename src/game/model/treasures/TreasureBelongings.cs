namespace Orvane.Belongings;

/// <summary>The treasures of one power.</summary>
public sealed class TreasureBelongings : FormBelongings<TreasureForm, Treasure>
{
    /// <summary>Adds a treasure. If it is already owned, the higher rarity is kept.</summary>
    public override void Add(int id, Treasure value)
    {
        if (Find(id) is not { } owned)
            base.Add(id, value);
        else if (value.Rarity > owned.Rarity)
            owned.Rarity = value.Rarity;
    }
}

/// <summary>The powers of the worlds that the player has reached.</summary>
public sealed class TreasurePowerBelongings : FormBelongings<TreasurePowerForm, TreasurePower>
{
    /// <summary>Adds a power unless it is there already.</summary>
    public override void Add(int id, TreasurePower value)
    {
        if (!Contains(id))
            base.Add(id, value);
    }

    /// <summary>Adds a treasure, and its power if that is missing.</summary>
    public void AddTreasure(Treasure treasure)
    {
        if (treasure.Form?.TreasurePower is { } power)
            Add(power).AddTreasure(treasure);
    }

    public Treasure? FindTreasure(TreasureForm form) => form.TreasurePower is { } power ? Find(power)?.FindTreasure(form) : null;

    /// <summary>Whether it is gold.</summary>
    public bool IsComplete(TreasureForm form) => FindTreasure(form)?.Rarity == TreasureRarityType.Gold;

    public bool IsCompleteAll(IEnumerable<TreasureForm> forms) => forms.All(IsComplete);

    /// <summary>The powers that have a strength above zero.</summary>
    public List<TreasurePower> CalculateValids() => [.. Belongings.Where(power => power.PowerRate > 0)];

    public int CalculateValidCount() => CalculateValids().Count;

    /// <summary>What the valid powers do to the ship.</summary>
    public TreasureEffects CalculateEffects()
    {
        var effects = CalculateValids().SelectMany(power => power.Form!.Effects.Zip(power.Values))
            .Where(effect => effect.First is not null).ToList();
        return new([.. effects.Select(effect => effect.First!.id)], [.. effects.Select(effect => effect.Second)]);
    }
}
