using System.Text.RegularExpressions;
using Tessel;

namespace Orvane.Bench;

/// <summary>What a press can change. Two states are equal if a player could not tell them apart, leaving aside animations and clocks.</summary>
internal sealed partial record ScreenState(string Screen, string Texts, string Pictures, int Actions)
{
    public static ScreenState Of(TourPlayer player)
    {
        var widgets = player.Game.Scene.Root.AllInChildren<Component>();
        return new ScreenState(
            FrontScreen(),
            Clock().Replace(player.ScreenText, ""),
            string.Join(' ', widgets.OfType<Picture>().Where(picture => picture.Object.InParents<ISelectable>() is not null)
                .Select(picture => picture.Sprite?.Name)),
            player.Requests.Count + player.Device.OpenedLinks.Count + player.Device.Sharing.Posts.Count);
    }

    public static string FrontScreen()
    {
        var screens = PrefabControllerActivator.SharedInstance;
        return ((screens.ControllerStack.Peek() ?? screens.CurrentRootController) as Component)?.Object.Name ?? "";
    }

    [GeneratedRegex("[0-9]+:[0-9]+")]
    private static partial Regex Clock();
}
