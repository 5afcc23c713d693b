/*
 * Gives a button the look of its ButtonType by looking up sprites under fixed paths. SetType swaps
 * the normal and held sprites, then recolours the label. Each part is optional, so an object
 * without a Picture, Button or Text is restyled only as far as it can be.
 */
namespace Orvane.Commons;

/// <summary>Styles buttons according to their <see cref="ButtonType"/>.</summary>
public static class ButtonHelper
{
    private static readonly Color Ink = new(0x4A / 255f, 0x2C / 255f, 0x1A / 255f);

    /// <summary>
    /// Needs an entry for each ButtonType in use, because the indexer throws on a missing key.
    /// </summary>
    public static readonly IReadOnlyDictionary<ButtonType, string> ButtonPaths = new Dictionary<ButtonType, string>
    {
        [ButtonType.GrayIcon] = "kit/button_gray",
        [ButtonType.OkIcon] = "kit/button_ok",
        [ButtonType.PrimaryIcon] = "kit/button_primary",
        [ButtonType.RiskIcon] = "kit/button_risk",
        [ButtonType.SortIcon] = "kit/button_sort",
        [ButtonType.DefaultIcon] = "kit/button_default",
    };

    public static Sprite? GetSprite(ButtonType type) => Game.Current.Library.Find<Sprite>(ButtonPaths[type]);

    /// <summary>Restyles a button and its label: dark text on pale buttons, white outlined text on the others.</summary>
    public static void SetType(GameObject button, ButtonType type)
    {
        if (button.Get<Picture>() is { } picture)
            picture.Sprite = GetSprite(type);
        // The held sprite's path is derived from the normal one, so OkIcon looks up
        // "kit/button_ok_pressed".
        if (button.Get<Button>() is { } pressed)
            pressed.HeldSprite = Game.Current.Library.Find<Sprite>(ButtonPaths[type] + "_pressed");
        if (button.InChildren<Text>(includeInactive: true) is not { } label)
            return;
        var isPale = type is ButtonType.GrayIcon or ButtonType.DefaultIcon;
        label.Color = isPale ? Ink : Color.White;
        label.Outline = isPale ? Color.Clear : Ink;
    }
}
