namespace Orvane.Commons;

/// <summary>Gives buttons the colours of their purpose.</summary>
public static class ButtonHelper
{
    private static readonly Color Ink = new(0x4A / 255f, 0x2C / 255f, 0x1A / 255f);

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

    /// <summary>Changes a button with its label: dark letters on pale colours, white ones with an outline on strong ones.</summary>
    public static void SetType(GameObject button, ButtonType type)
    {
        if (button.Get<Picture>() is { } picture)
            picture.Sprite = GetSprite(type);
        if (button.Get<Button>() is { } pressed)
            pressed.HeldSprite = Game.Current.Library.Find<Sprite>(ButtonPaths[type] + "_pressed");
        if (button.InChildren<Text>(includeInactive: true) is not { } label)
            return;
        var isPale = type is ButtonType.GrayIcon or ButtonType.DefaultIcon;
        label.Color = isPale ? Ink : Color.White;
        label.Outline = isPale ? Color.Clear : Ink;
    }
}
