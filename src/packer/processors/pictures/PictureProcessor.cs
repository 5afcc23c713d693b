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
/// A large picture also gets a copy at half the resolution; see <see cref="Sprite"/>.
/// </summary>
internal sealed class PictureProcessor : ContentProcessor
{
    private const int PixelsOfLargePicture = 150_000;

    public override string CacheVersion => CodeVersion.Pictures;

    public override bool Accepts(Source source) => source is { Folder: "pictures", Extension: ".svg" };

    public override IEnumerable<(string Path, byte[] Data)> Process(Source source, IReadOnlyDictionary<string, Source> all)
    {
        var root = source.ReadXml();
        using var svg = new SKSvg();
        using var stream = new MemoryStream(source.Read());
        var picture = svg.Load(stream) ?? throw source.Fault("The picture can't be drawn.");
        using var whole = Draw(picture, picture.CullRect);
        yield return (source.Stem + ".png", whole.ToPng());
        if (root.Attribute("data-cells") is { } cells)
        {
            foreach (var (index, area) in Cells(source, cells, picture.CullRect).Index())
            {
                using var cell = Draw(picture, area);
                yield return ($"{source.Stem}_{index}.png", cell.ToPng());
            }
        }
        if (root.Attribute("data-slice") is { } slice)
        {
            if (!Values.TryNumbers(slice.Value, 4, out _))
                throw source.Fault("data-slice requires four numbers: left, top, right, bottom.", ((IXmlLineInfo)slice).LineNumber);
            yield return (source.Stem + ".slice", Encoding.ASCII.GetBytes(slice.Value.Replace(',', ' ')));
        }
        else if (whole.Width * whole.Height >= PixelsOfLargePicture)
        {
            yield return (source.Stem + ".half", Halve(whole));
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

    private static byte[] Halve(SKImage image)
    {
        var (width, height) = (image.Width / 2, image.Height / 2);
        using var half = Raster.Draw(width, height, 1, canvas =>
            canvas.DrawImage(image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear)));
        return half.ToPng();
    }

    private static SKImage Draw(SKPicture picture, SKRect area)
    {
        const float scale = Sprite.PixelsPerUnit;
        return Raster.Draw((int)MathF.Ceiling(area.Width * scale), (int)MathF.Ceiling(area.Height * scale), scale, canvas =>
        {
            canvas.Translate(-area.Left, -area.Top);
            canvas.DrawPicture(picture);
        });
    }
}
