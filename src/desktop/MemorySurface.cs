using Orvane.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Orvane.Desktop;

/// <summary>Renders in software at one pixel per point, for machines without a graphics driver.</summary>
internal sealed unsafe class MemorySurface : Surface
{
    private static readonly Screen OnePixelAPoint = new(Screen.Width, Screen.Height);

    private readonly SDL_Renderer* _renderer;
    private readonly SDL_Texture* _texture;
    private readonly SKSurface _surface = SKSurface.Create(
        new SKImageInfo(Screen.Width, Screen.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

    public MemorySurface(SDL_Window* window)
    {
        _renderer = SDL_CreateRenderer(window, (byte*)null);
        if (_renderer is null)
            throw new InvalidOperationException(SDL_GetError());
        var format = SKImageInfo.PlatformColorType == SKColorType.Bgra8888
            ? SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888
            : SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888;
        _texture = SDL_CreateTexture(_renderer, format, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, Screen.Width, Screen.Height);
        SDL_SetRenderLogicalPresentation(
            _renderer, Screen.Width, Screen.Height, SDL_RendererLogicalPresentation.SDL_LOGICAL_PRESENTATION_LETTERBOX);
        SDL_SetRenderVSync(_renderer, 1);
    }

    public override void Show(Game game)
    {
        game.Drawing.Draw(_surface.Canvas, OnePixelAPoint);
        using var pixels = _surface.PeekPixels();
        SDL_UpdateTexture(_texture, null, pixels.GetPixels(), pixels.RowBytes);
        SDL_RenderClear(_renderer);
        SDL_RenderTexture(_renderer, _texture, null, null);
        SDL_RenderPresent(_renderer);
    }

    public override void Dispose()
    {
        SDL_DestroyTexture(_texture);
        SDL_DestroyRenderer(_renderer);
        _surface.Dispose();
    }
}
