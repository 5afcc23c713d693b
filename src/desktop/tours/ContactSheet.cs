using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Desktop;

/// <summary>Lays out the pictures of tours on one sheet, each tour on its own rows.</summary>
internal static class ContactSheet
{
    private const int Columns = 8;
    private const int Width = 240;
    private const int Height = 426;
    private const int Gap = 8;
    private const int Caption = 22;

    /// <param name="tours">The picture files of each tour.</param>
    public static void Write(string file, IEnumerable<IEnumerable<string>> tours)
    {
        var rows = tours.SelectMany(pictures => pictures.Chunk(Columns)).ToArray();
        using var surface = SKSurface.Create(new SKImageInfo(
            Gap + Columns * (Width + Gap), Math.Max(1, Gap + rows.Length * (Height + Caption + Gap))));
        surface.Canvas.Clear(SKColors.White);
        using var package = Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));
        using var face = SKTypeface.FromStream(new MemoryStream(package.Read("fonts/Bold.ttf")!));
        using var font = new SKFont(face, 16);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        for (var row = 0; row < rows.Length; row++)
        {
            for (var column = 0; column < rows[row].Length; column++)
            {
                var (x, y) = (Gap + column * (Width + Gap), Gap + row * (Height + Caption + Gap));
                using var picture = SKImage.FromEncodedData(rows[row][column]);
                surface.Canvas.DrawImage(
                    picture, SKRect.Create(x, y, Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
                surface.Canvas.DrawText(
                    Path.GetFileNameWithoutExtension(rows[row][column]), x, y + Height + 16, SKTextAlign.Left, font, ink);
            }
        }
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }
}
