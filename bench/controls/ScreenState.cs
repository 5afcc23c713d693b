using System.Text.RegularExpressions;
using Tessel;

namespace Orvane.Bench;

/// <summary>What a press can change, leaving aside idle animations and countdowns.</summary>
internal sealed partial record ScreenState(string Screen, string Texts, string Widgets, bool IsTyping, string? Clipboard, int Messages)
{
    public static ScreenState Of(TourPlayer player) => new(
        Move.FrontName,
        Countdown().Replace(player.ScreenText, ""),
        string.Join(' ', player.Game.Scene.Root.AllInChildren<Component>().Select(Describe).OfType<string>()),
        player.Game.Events.FocusedField is not null,
        player.Device.Clipboard.Text,
        player.Requests.Count + player.Device.OpenedLinks.Count + player.Device.Sharing.Posts.Count);

    private static string? Describe(Component widget) => widget switch
    {
        Picture { Sprite: { } sprite } when !sprite.Name.EndsWith("_pressed", StringComparison.Ordinal)
            && widget.Object.InParents<PrefabController>() is not null => sprite.Name,
        ScrollView list => $"{list.NormalizedPosition:0.00}",
        SpritePlayer character when widget.Object.InParents<PrefabController>() is not null => $"{character.Current}",
        _ => null,
    };

    [GeneratedRegex("[0-9]+:[0-9]+")]
    private static partial Regex Countdown();
}
