using System.Globalization;
using System.Xml.Linq;
using Orvane.Engine;
using Svg.Skia;

namespace Orvane.Packing;

/// <summary>Renders the portrait of a unit or an enemy. Cats are cropped to hat and face; other characters are shown whole.</summary>
internal static class CharacterPortrait
{
    private const int TileSize = 90;
    private const int LargeSize = 300;

    private const float CatScale = 0.74f;
    private const float CatGround = 106;

    /// <summary>Draws the whole character, with a margin for wings and headgear that reach beyond the rig's box.</summary>
    public static byte[] DrawLarge(CharacterSvg looks, IEnumerable<string> parts, float[] box)
    {
        var margin = 0.25f * MathF.Max(box[2], box[3]);
        return Draw(looks, parts, [box[0] - margin / 2, box[1] - margin, box[2] + margin, box[3] + margin], isCat: false, LargeSize);
    }

    /// <param name="parts">The names of the parts, the rearmost first.</param>
    /// <param name="box">x, y, width and height of the rest pose.</param>
    public static byte[] Draw(CharacterSvg looks, IEnumerable<string> parts, float[] box, bool isCat, int size = TileSize)
    {
        var scale = isCat ? CatScale : size / MathF.Max(box[2], box[3]);
        var (left, top) = isCat
            ? (-size / 2f / scale, -CatGround / scale)
            : (box[0] + (box[2] - size / scale) / 2, box[1] + (box[3] - size / scale) / 2);
        var all = new XElement(XName.Get("g", "http://www.w3.org/2000/svg"), parts.Select(looks.Groups.GetValueOrDefault));
        var drawing = looks.DrawingOf(all);
        drawing.SetAttributeValue("viewBox", string.Create(CultureInfo.InvariantCulture, $"{left} {top} {size / scale} {size / scale}"));
        drawing.SetAttributeValue("width", size);
        drawing.SetAttributeValue("height", size);

        var pixels = (int)(size * Sprite.PixelsPerUnit);
        using var svg = new SKSvg();
        using var image = Raster.Draw(pixels, pixels, Sprite.PixelsPerUnit, canvas => canvas.DrawPicture(svg.FromSvg(drawing.ToString())));
        return image.ToPng();
    }
}
