using System.Text;
using System.Xml;
using System.Xml.Linq;
using Orvane.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Orvane.Packing;

/// <summary>
/// Renders SVG pictures at two pixels per unit. On the root element, "data-slice" gives the nine-slice borders. "data-cells" gives
/// columns, or "columns,rows", and adds one sprite per cell, numbered row by row from 0: "digits/digits_white_7".
/// </summary>
internal sealed class PictureProcessor : ContentProcessor
{
    public override string CacheVersion => CodeVersion.Pictures;

    public override bool Accepts(Source source) => source is { Folder: "pictures", Extension: ".svg" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var root = source.ReadXml();
        using var svg = new SKSvg();
        using var stream = new MemoryStream(source.Read());
        var picture = svg.Load(stream) ?? throw source.Fault("The picture can't be drawn.");
        yield return (source.Stem + ".png", Draw(picture, picture.CullRect));
        if (root.Attribute("data-cells") is { } cells)
        {
            foreach (var (index, area) in Cells(source, cells, picture.CullRect).Index())
                yield return ($"{source.Stem}_{index}.png", Draw(picture, area));
        }
        if (root.Attribute("data-slice") is { } slice)
        {
            if (!Values.TryNumbers(slice.Value, 4, out _))
                throw source.Fault("data-slice requires four numbers: left, top, right, bottom.", ((IXmlLineInfo)slice).LineNumber);
            yield return (source.Stem + ".slice", Encoding.ASCII.GetBytes(slice.Value.Replace(',', ' ')));
        }
    }

    private static IEnumerable<SKRect> Cells(Source source, XAttribute cells, SKRect whole)
    {
        var counts = cells.Value.Split(',').Select(text => int.TryParse(text, out var count) ? count : 0).ToArray();
        if (counts.Length > 2 || counts.Min() < 1)
            throw source.Fault("data-cells requires a number of columns, or columns and rows.", ((IXmlLineInfo)cells).LineNumber);
        var (columns, rows) = (counts[0], counts.Length == 2 ? counts[1] : 1);
        var (width, height) = (whole.Width / columns, whole.Height / rows);
        return Enumerable.Range(0, columns * rows)
            .Select(cell => SKRect.Create(whole.Left + cell % columns * width, whole.Top + cell / columns * height, width, height));
    }

    private static byte[] Draw(SKPicture picture, SKRect area)
    {
        const float scale = Sprite.PixelsPerUnit;
        using var image = Raster.Draw((int)MathF.Ceiling(area.Width * scale), (int)MathF.Ceiling(area.Height * scale), scale, canvas =>
        {
            canvas.Translate(-area.Left, -area.Top);
            canvas.DrawPicture(picture);
        });
        return image.ToPng();
    }
}
