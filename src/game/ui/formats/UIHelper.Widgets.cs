using System.Globalization;

namespace Orvane;

// The small steps that the display helpers share.
public static partial class UIHelper
{
    /// <summary>Shows a sprite, or disables the picture if the sprite is null.</summary>
    public static void SetSprite(Picture image, Sprite? sprite)
    {
        image.Sprite = sprite;
        image.IsEnabled = sprite is not null;
    }

    /// <summary>Shows an element's icon, or disables the picture for <see cref="ElementType.None"/>.</summary>
    public static void SetElement(Picture image, ElementType element) =>
        SetSprite(image, element == ElementType.None ? null : GlobalAssets.GetSprite("ElementTypeSprites", (int)element - 1));

    /// <summary>Writes a number in plain digits.</summary>
    public static void SetNumber(Text text, int value) => text.Content = value.ToString(CultureInfo.InvariantCulture);

    /// <summary>Writes a number with up to seven significant digits.</summary>
    public static void SetNumber(Text text, float value) => text.Content = value.ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>Fills the placeholders of a <see cref="GameText"/> text.</summary>
    public static string Format(string text, params object[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
