namespace Orvane;

/// <summary>The player's sort and filter setting, shared by all unit lists.</summary>
public sealed class SortConfig
{
    /// <summary>The elements that pass the filter. Ignored while <see cref="elementTypeisAll"/> is set.</summary>
    public List<ElementType> elementTypes = [ElementType.None];
    public bool elementTypeisAll = true;

    /// <summary>The unit types that pass the filter. Ignored while <see cref="unitTypeisAll"/> is set.</summary>
    public List<UnitType> unitTypes = [UnitType.None];
    public bool unitTypeisAll = true;
    public SortType sortType = SortType.Date;
    public SortOrder sortOrder = SortOrder.Descending;

    public SortConfig() { }

    /// <summary>A copy that shares the two lists with <paramref name="other"/>.</summary>
    public SortConfig(SortConfig other)
    {
        (elementTypes, elementTypeisAll) = (other.elementTypes, other.elementTypeisAll);
        (unitTypes, unitTypeisAll) = (other.unitTypes, other.unitTypeisAll);
        (sortType, sortOrder) = (other.sortType, other.sortOrder);
    }
}

public enum SortOrder
{
    Descending = 0,
    Ascending = 1,
}
