namespace Orvane;

/// <summary>The base of the screens that share the menu frame.</summary>
public abstract class MenuController : AppController
{
    /// <summary>Chooses the highlighted tab; without a frame nothing happens.</summary>
    public static void SetFooterStatus(FooterStatus status) { }

    /// <summary>Ends the shared frame.</summary>
    public static void Clear() { }
}
