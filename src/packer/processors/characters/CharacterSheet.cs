using System.Globalization;
using System.Text.Json;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Orvane.Packing;

/// <summary>Renders the parts of a character, trims them and packs them into one sprite sheet.</summary>
internal sealed class CharacterSheet(float density)
{
    /// <summary>
    /// Pixels between cells, so that they do not bleed into each other when the sheet is scaled down. Cells are aligned to
    /// multiples of it.
    /// </summary>
    private const int Gap = 4;

    private readonly List<Cell> _cells = [];

    /// <param name="box">x, y, width and height of the rest pose. A part may extend that far again on each side.</param>
    /// <param name="detail">Resolution factor: below 1 for large, soft shapes such as overlays, above 1 for close-ups.</param>
    public void Add(string id, XElement drawing, float[] box, float detail)
    {
        var fineness = density * detail;
        var area = SKRect.Create(box[0] - box[2], box[1] - box[3], box[2] * 3, box[3] * 3);
        drawing.SetAttributeValue(
            "viewBox", string.Create(CultureInfo.InvariantCulture, $"{area.Left} {area.Top} {area.Width} {area.Height}"));
        drawing.SetAttributeValue("width", area.Width);
        drawing.SetAttributeValue("height", area.Height);
        using var svg = new SKSvg();
        if (svg.FromSvg(drawing.ToString()) is not { } picture)
            throw new InvalidDataException($"The group \"{id}\" can't be drawn.");

        // A low-resolution pass finds the region that needs rendering.
        const float rough = 0.5f;
        using var sketch = Draw(picture, new SKRect(0, 0, area.Width, area.Height), rough);
        if (OpaqueBounds(sketch) is not { } found)
            return;
        var region = new SKRect(found.Left / rough - 3, found.Top / rough - 3, found.Right / rough + 3, found.Bottom / rough + 3);
        using var fine = Draw(picture, region, fineness);
        if (OpaqueBounds(fine) is not { } filled)
            return;

        filled.Inflate(1, 1);
        filled.Intersect(new SKRectI(0, 0, fine.Width, fine.Height));
        var cut = new SKBitmap();
        fine.ExtractSubset(cut, filled);
        _cells.Add(new Cell(
            id, cut.Copy(), area.Left + region.Left + filled.Left / fineness, area.Top + region.Top + filled.Top / fineness, fineness));
    }

    /// <summary>Renders the sheet at full and at half size.</summary>
    public (byte[] Sheet, byte[] Half) Draw()
    {
        var size = Arrange();
        using var image = Raster.Draw(size.Width, size.Height, 1, canvas =>
        {
            foreach (var cell in _cells)
                canvas.DrawBitmap(cell.Picture, cell.Left, cell.Top, SKSamplingOptions.Default);
        });
        using var half = Raster.Draw(
            size.Width / 2, size.Height / 2, 0.5f, canvas => canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear)));
        return (image.ToPng(), half.ToPng());
    }

    public byte[] Describe(string rig, float scale)
    {
        var cells = _cells.ToDictionary(cell => cell.Id, cell => new[]
        {
            cell.Left, cell.Top, cell.Picture.Width, cell.Picture.Height,
            MathF.Round(cell.X, 3), MathF.Round(cell.Y, 3), MathF.Round(cell.Picture.Width / cell.Density, 3),
            MathF.Round(cell.Picture.Height / cell.Density, 3),
        });
        return JsonSerializer.SerializeToUtf8Bytes(new { rig, scale, density, cells });
    }

    private static SKBitmap Draw(SKPicture picture, SKRect region, float density)
    {
        var bitmap = new SKBitmap(new SKImageInfo(
            (int)MathF.Ceiling(region.Width * density),
            (int)MathF.Ceiling(region.Height * density), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(density);
        canvas.Translate(-region.Left, -region.Top);
        canvas.DrawPicture(picture);
        return bitmap;
    }

    /// <summary>The bounds of the non-transparent pixels, or null if there are none.</summary>
    private static SKRectI? OpaqueBounds(SKBitmap bitmap)
    {
        var (left, top, right, bottom) = (bitmap.Width, bitmap.Height, 0, 0);
        var pixels = bitmap.GetPixelSpan();
        for (var y = 0; y < bitmap.Height; y++)
        {
            for (var x = 0; x < bitmap.Width; x++)
            {
                if (pixels[y * bitmap.RowBytes + x * 4 + 3] == 0)
                    continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x + 1));
                (top, bottom) = (Math.Min(top, y), y + 1);
            }
        }
        return right == 0 ? null : new SKRectI(left, top, right, bottom);
    }

    /// <summary>Packs the cells in rows, tallest first, into a roughly square sheet.</summary>
    private SKSizeI Arrange()
    {
        var area = _cells.Sum(cell => (cell.Picture.Width + Gap) * (cell.Picture.Height + Gap));
        var width = Math.Max((int)MathF.Sqrt(area * 1.1f), _cells.Max(cell => cell.Picture.Width) + 2 * Gap);
        var (left, top, row) = (Gap, Gap, 0);
        foreach (var cell in _cells.OrderByDescending(cell => cell.Picture.Height))
        {
            if (left + cell.Picture.Width + Gap > width)
            {
                (left, top) = (Gap, top + row + Gap);
                row = 0;
            }
            (cell.Left, cell.Top) = (left, top);
            left += Align(cell.Picture.Width) + Gap;
            row = Math.Max(row, Align(cell.Picture.Height));
        }
        return new SKSizeI(Align(width), top + row + Gap);

        static int Align(int pixels) => (pixels + Gap - 1) / Gap * Gap;
    }

    private sealed record Cell(string Id, SKBitmap Picture, float X, float Y, float Density)
    {
        public int Left { get; set; }
        public int Top { get; set; }
    }
}
