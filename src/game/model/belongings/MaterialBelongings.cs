using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>Materials, of each of which the player can hold so many.</summary>
public abstract class MaterialBelongings<F, T> : CounterBelongings<F, T>
    where F : Form
    where T : class, IFormAccessible, ICountAccessible, new()
{
    /// <summary>Adds as many as the player can hold; what the server gave beyond that is cut too.</summary>
    public void AddCount(F form, int count)
    {
        var held = GetCount(form);
        Add(form, (int)Math.Min((long)held + count, Item.MaxCount) - held);
    }
}

public sealed class EvolutiveItemBelongings : MaterialBelongings<EvolutiveItemForm, EvolutiveItem>
{
    /// <summary>Takes what the unit's next stage costs.</summary>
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
