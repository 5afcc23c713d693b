namespace Orvane;

/// <summary>Makes the news popup a plain reader for one of the game's pages, which leaves the news unread.</summary>
public sealed class PagePopupParameter : ControllerParameter
{
    /// <summary>An address of the form "page:NAME".</summary>
    public string address = "";
}
