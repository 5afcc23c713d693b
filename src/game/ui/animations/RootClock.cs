namespace Orvane;

/// <summary>The clock that ornaments follow where they stand: popups go on while the battle below them is paused.</summary>
internal static class RootClock
{
    public static Clock Of(Component component) =>
        component.Object.InParents<PopupController>() is null ? Clock.Game : Clock.Real;
}
