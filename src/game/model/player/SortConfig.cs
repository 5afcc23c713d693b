namespace Orvane;

/// <summary>The player's sort settings for unit lists.</summary>
public sealed class SortConfig
{
    public SortType sortType = SortType.Date;
}
