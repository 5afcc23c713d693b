using Orvane.Assets;
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A material and a count.</summary>
public abstract class Material<C, F> : FormAccessible<C, F>, ICountAccessible, IIconAccessible, INameAccessible, IParameterable
    where C : Container<F>, new()
    where F : Form
{
    public const int MaxCount = Item.MaxCount;

    private int _count;

    public int Count
    {
        get => _count;
        set => _count = value;
    }

    public abstract Sprite? Icon { get; }
    public abstract string Description { get; }

    /// <summary>How many the player owns, regardless of <see cref="Count"/>.</summary>
    public abstract int BelongingCount { get; }
    public string DisplayName => Form?.displayName ?? "";

    public Dictionary<string, object> CreateParameter() => new() { ["item_id"] = Id, ["cnt"] = _count };

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("item_id");
        _count = data.Int("cnt");
    }
}

/// <inheritdoc/>
public sealed class EvolutiveItem : Material<EvolutiveItemContainer, EvolutiveItemForm>
{
    public override Sprite? Icon => Form?.icon.Asset;
    public override string Description => Form?.description ?? "";
    public override int BelongingCount => GameData.Instance.EvolutiveItems.Find(Id)?.Count ?? 0;
}

/// <inheritdoc/>
public sealed class CustomizeItem : Material<CustomizeItemContainer, CustomizeItemForm>
{
    public override Sprite? Icon => Form?.icon.Asset;
    public override string Description => Form?.description ?? "";
    public override int BelongingCount => GameData.Instance.CustomizeItems.Find(Id)?.Count ?? 0;
}
