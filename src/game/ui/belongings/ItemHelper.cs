namespace Orvane.Commons;

/// <summary>Displays items in widgets.</summary>
public static class ItemHelper
{
    /// <summary>Enables the picture exactly when there is an item. The sprite is not changed.</summary>
    public static void SetIcon(Picture image, Item? item) => image.IsEnabled = item is not null;

    /// <inheritdoc cref="SetIcon(Picture, Item?)"/>
    public static void SetIcon(Picture image, EvolutiveItem? item) => image.IsEnabled = item is not null;

    public static void SetPage(Text text, int current, int total) => UIHelper.SetPage(text, current, total);
}
