namespace Orvane.Labs;

/// <summary>Creates the icons of ship parts. All grades of a part share one picture, so the icon also gets the grade's letter.</summary>
public static class CustomizeItemIcon
{
    /// <param name="item">The part and its count.</param>
    /// <param name="parent">The icon's parent.</param>
    /// <param name="showRequired">Whether the count is a required amount, shown as "owned/required".</param>
    /// <param name="onPress">Called when the icon is tapped.</param>
    public static BelongingIcon Create(CustomizeItem item, GameObject parent, bool showRequired, Action<BelongingIcon>? onPress = null)
    {
        var icon = BelongingIcon.Create(item, parent, showRequired, showOwned: !showRequired, onPressUp: onPress);
        GlobalAssets.Instantiate<Picture>("PartGradePrefab", icon.Object).Sprite =
            GlobalAssets.GetSprite("PartGradeSprites", (int)item.Form!.Grade);
        return icon;
    }
}
