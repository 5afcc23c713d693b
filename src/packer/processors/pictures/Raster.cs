using SkiaSharp;

namespace Orvane.Packing;

internal static class Raster
{
    /// <summary>Draws on a transparent image of this size in pixels, at <paramref name="scale"/> pixels per unit.</summary>
    public static SKImage Draw(int width, int height, float scale, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Scale(scale);
        draw(surface.Canvas);
        return surface.Snapshot();
    }

    public static byte[] ToPng(this SKImage image)
    {
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
