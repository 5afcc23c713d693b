using Orvane.Assets;

namespace Orvane.Belongings;

/// <summary>A collection of counted items. An entry is removed when its count falls below one.</summary>
public abstract class CounterBelongings<F, T> : FormBelongings<F, T>
    where F : Form
    where T : class, IFormAccessible, ICountAccessible, new()
{
    /// <summary>The entries whose count is not zero.</summary>
    public override T[] Belongings => _array ??= [.. _values.Where(value => value.Count != 0)];

    public void Add(F form, int count)
    {
        var value = Find(form);
        if (value is null)
        {
            value = new T { BelongingForm = form };
            Add(form, value);
        }
        value.Count += count;
        Initialize();
    }

    public void Remove(F form, int count)
    {
        if (Find(form) is not { } value)
            return;
        value.Count -= count;
        if (value.Count < 1)
            Remove(form);
        Initialize();
    }

    public int GetCount(F form) => Find(form)?.Count ?? 0;
}
