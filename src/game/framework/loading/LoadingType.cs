namespace Orvane;

/// <summary>How the loading overlay looks. The greater value is the stronger look, and wins over a weaker one.</summary>
public enum LoadingType
{
    None = 0,
    /// <summary>Nearly invisible: touches stop, and the animation says that something happens.</summary>
    Loading = 1,
    /// <summary>Darkens the screen.</summary>
    Blind = 2,
    Progress = 3,
    /// <summary>A card with a tip, before battles.</summary>
    Tips = 4,
    /// <summary>The download of the first start.</summary>
    First = 5,
}
