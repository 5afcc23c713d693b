using System.Text;
using System.Xml;
using Orvane.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Orvane.Packing;

/// <summary>
/// Renders SVG pictures at two pixels per unit. On the root element, "data-slice" gives the nine-slice borders and "data-cells"
/// cuts the picture into that many columns, named like "digits/digits_white_7".
/// </summary>
internal sealed class PictureProcessor : ContentProcessor
{
    public override bool Accepts(Source source) => source is { Folder: "pictures", Extension: ".svg" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var data = source.Read();
        var root = source.ReadXml();
        if ((int?)root.Attribute("data-cells") is { } cells)
        {
            for (var cell = 0; cell < cells; cell++)
                yield return ($"{source.Stem}_{cell}.png", Draw(source, data, cell, cells));
            yield break;
        }
        yield return (source.Stem + ".png", Draw(source, data));
        if (root.Attribute("data-slice") is { } slice)
        {
            if (!Values.TryNumbers(slice.Value, 4, out _))
                throw source.Fault("data-slice requires four numbers: left, top, right, bottom.", ((IXmlLineInfo)slice).LineNumber);
            yield return (source.Stem + ".slice", Encoding.ASCII.GetBytes(slice.Value.Replace(',', ' ')));
        }
    }

    private static byte[] Draw(Source source, byte[] data, int cell = 0, int cells = 1)
    {
        using var svg = new SKSvg();
        using var stream = new MemoryStream(data);
        if (svg.Load(stream) is not { } picture)
            throw source.Fault("The picture can't be drawn.");

        const float scale = Sprite.PixelsPerUnit;
        var area = picture.CullRect;
        area = SKRect.Create(area.Left + cell * area.Width / cells, area.Top, area.Width / cells, area.Height);
        using var surface = SKSurface.Create(new SKImageInfo(
            (int)MathF.Ceiling(area.Width * scale), (int)MathF.Ceiling(area.Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.DrawPicture(picture);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
