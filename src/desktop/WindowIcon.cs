using Orvane.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Desktop;

internal static class WindowIcon
{
    private const int Size = 128;

    public static unsafe void Set(SDL_Window* window)
    {
        using var package = Package.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));
        using var picture = SKImage.FromEncodedData(package.Read("pictures/scenes/program_icon.png"));
        using var icon = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var pixels = icon.PeekPixels();
        picture.ScalePixels(pixels, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        var surface = SDL_CreateSurfaceFrom(Size, Size, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }
}
