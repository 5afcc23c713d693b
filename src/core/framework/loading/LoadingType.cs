namespace Orvane;

/// <summary>The style of the loading overlay. When several are requested, the highest value wins.</summary>
public enum LoadingType
{
    None = 0,
    /// <summary>Nearly transparent: blocks touches and shows the loading animation.</summary>
    Loading = 1,
    /// <summary>Darkens the screen.</summary>
    Blind = 2,
    Progress = 3,
    /// <summary>A card with a tip, before battles.</summary>
    Tips = 4,
    /// <summary>The initial download on first launch.</summary>
    First = 5,
}
