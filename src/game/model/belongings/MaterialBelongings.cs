using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>Materials, each capped at <see cref="Item.MaxCount"/>.</summary>
public abstract class MaterialBelongings<F, T> : CounterBelongings<F, T>
    where F : Form
    where T : class, IFormAccessible, ICountAccessible, new()
{
    /// <summary>Adds up to the cap. A count that was already above the cap is reduced to it.</summary>
    public void AddCount(F form, int count)
    {
        var held = GetCount(form);
        Add(form, (int)Math.Min((long)held + count, Item.MaxCount) - held);
    }
}

public sealed class EvolutiveItemBelongings : MaterialBelongings<EvolutiveItemForm, EvolutiveItem>
{
    /// <summary>Removes the materials needed to evolve from this stage.</summary>
    public void Remove(PartySpecForm spec)
    {
        foreach (var (index, item) in spec.EvolutiveItems.Index())
        {
            if (item is not null)
                Remove(item, spec.requiredCountsOfEvolutiveItem[index]);
        }
    }
}

public sealed class CustomizeItemBelongings : MaterialBelongings<CustomizeItemForm, CustomizeItem>;
