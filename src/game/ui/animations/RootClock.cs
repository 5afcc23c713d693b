namespace Orvane;

/// <summary>
/// The clock for decorative animations: real time inside a popup, which may cover a paused battle, and game time elsewhere.
/// </summary>
internal static class RootClock
{
    public static Clock Of(Component component) =>
        component.Object.InParents<PopupController>() is null ? Clock.Game : Clock.Real;
}
