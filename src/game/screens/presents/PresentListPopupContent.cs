namespace Orvane.PresentListPopups;

/// <summary>A line of text for templates that list what the present box's result popup reports.</summary>
public sealed class PresentListPopupContent : Component
{
    public readonly Text description = null!;
}
