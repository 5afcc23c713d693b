using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Draws a sprite in world space. It takes no part in layout, even inside a canvas.</summary>
[Element("WorldPicture")]
public sealed class WorldPicture : Graphic
{
    private readonly SpritePaint _paint = new();

    public Sprite? Sprite { get; set; }

    /// <summary>Sprite units per local unit. At 71 a sprite is as large in battle as on a canvas.</summary>
    public float Density { get; set; } = 71;

    /// <summary>The point of the sprite at the object's position, as a fraction of its size, y up.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>How much of the sprite is shown, 0 to 1, from its lower edge up.</summary>
    public float Threshold { get; set; } = 1;

    /// <summary>Desaturation, 0 to 1.</summary>
    public float Monochro { get; set; }

    internal override Box? Bounds => new Box(-Pivot * Size, (Vector2.One - Pivot) * Size);

    internal override int? Appearance => HashCode.Combine(Color, Sprite.IsAlive() ? Sprite : null, Density, Pivot, Threshold, Monochro);

    private Vector2 Size => Sprite.IsAlive() ? new Vector2(Sprite.Width, Sprite.Height) / Density : Vector2.Zero;

    internal override Sprite? SpriteToDraw(in Matrix3x2 toPixels) => Sprite?.Choose(Size, toPixels);

    internal override void Draw(SKCanvas canvas)
    {
        if (!Sprite.IsAlive() || Color.A <= 0 || Threshold <= 0)
            return;
        var size = Size;
        var (left, bottom) = (-Pivot.X * size.X, Pivot.Y * size.Y);
        var shown = Math.Min(Threshold, 1);
        var image = SpriteToDraw(canvas.TotalMatrix.ToGame())!.Image;
        canvas.DrawImage(
            image, new SKRect(0, image.Height * (1 - shown), image.Width, image.Height),
            new SKRect(left, bottom - size.Y * shown, left + size.X, bottom), Sprite.Sampling, _paint.With(Color, Monochro));
    }

    internal override bool Covers(Vector2 point) => Bounds!.Value.Contains(point);

    protected override void OnDestroyed() => _paint.Dispose();
}
