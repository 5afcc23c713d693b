using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Draws a character as a flat, slightly larger shape. Behind the character, that shows as an outline.</summary>
public sealed class SpriteOutline : Graphic
{
    private readonly SKPaint _paint = new();
    private Color _filtered = Color.Clear;

    /// <summary>The character, which must have the same position and size as this object.</summary>
    public SpritePlayer? Player { get; set; }

    /// <summary>In the character's units.</summary>
    public float Width { get; set; } = 4;

    internal override Box? Bounds =>
        Player.IsAlive() && Player.Bounds is { } box ? new Box(box.Min - new Vector2(Width), box.Max + new Vector2(Width)) : null;

    internal override int? Appearance => Player.IsAlive() ? HashCode.Combine(Player.Appearance, Color, Width) : 0;

    internal override void Draw(SKCanvas canvas)
    {
        if (Color.A <= 0 || Bounds is not { } reach)
            return;
        if (_filtered != Color)
        {
            _filtered = Color;
            _paint.ColorFilter?.Dispose();
            _paint.ColorFilter = SKColorFilter.CreateBlendMode(Color.ToSkia(), SKBlendMode.SrcIn);
        }
        canvas.SaveLayer(new SKRect(reach.Min.X, -reach.Max.Y, reach.Max.X, -reach.Min.Y), _paint);
        Player!.DrawPose(canvas, canvas.TotalMatrix.ToGame(), Width);
        canvas.Restore();
    }

    protected override void OnDestroyed()
    {
        _paint.ColorFilter?.Dispose();
        _paint.Dispose();
    }
}
