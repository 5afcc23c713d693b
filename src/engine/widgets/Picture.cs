using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Shows a sprite over its whole rectangle. Without one it fills the rectangle with its colour.</summary>
[Element("Picture")]
[Needs(typeof(Rectangle))]
public sealed class Picture : Graphic
{
    private readonly SKPaint _paint = new() { IsAntialias = true };
    private Sprite? _sprite;
    private Color _tint = Color.White;

    /// <summary>A rectangle that has no size yet takes that of the sprite.</summary>
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            _sprite = value;
            if (value is not null && Object.Rectangle!.Size == Vector2.Zero)
                SetNativeSize();
        }
    }

    public void SetNativeSize()
    {
        if (_sprite is not null)
            Object.Rectangle!.Size = new Vector2(_sprite.Width, _sprite.Height);
    }

    internal override void Draw(SKCanvas canvas)
    {
        if (Color.A <= 0)
            return;
        var box = Object.Rectangle!.Box;
        var area = new SKRect(box.Min.X, -box.Max.Y, box.Max.X, -box.Min.Y);
        if (area.Width <= 0 || area.Height <= 0)
            return;

        Tint();
        if (!_sprite.IsAlive())
            canvas.DrawRect(area, _paint);
        else if (_sprite.Slice == default)
            canvas.DrawImage(_sprite.Image, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest), _paint);
        else
            DrawSliced(canvas, _sprite, area);
    }

    private void DrawSliced(SKCanvas canvas, Sprite sprite, SKRect area)
    {
        const float pixels = Sprite.PixelsPerUnit;
        var image = sprite.Image;
        var slice = sprite.Slice;
        var middle = new SKRectI(
            (int)(slice.Left * pixels), (int)(slice.Top * pixels),
            image.Width - (int)(slice.Right * pixels), image.Height - (int)(slice.Bottom * pixels));

        // The edges keep the size of their pixels, so the canvas is scaled to them.
        canvas.Scale(1 / pixels);
        canvas.DrawImageNinePatch(
            image, middle, new SKRect(area.Left * pixels, area.Top * pixels, area.Right * pixels, area.Bottom * pixels),
            SKFilterMode.Linear, _paint);
    }

    private void Tint()
    {
        if (_tint == Color)
            return;
        _tint = Color;
        _paint.Color = _sprite is null ? Color.ToSkia() : SKColors.White.WithAlpha(Color.ToSkia().Alpha);
        _paint.ColorFilter?.Dispose();
        _paint.ColorFilter = _sprite is null || Color.WithAlpha(1) == Color.White
            ? null
            : SKColorFilter.CreateBlendMode(Color.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);
    }
}
