using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Shows a sprite in the world: no part of the layout, though it may stand inside the interface.</summary>
[Element("WorldPicture")]
public sealed class WorldPicture : Graphic
{
    private readonly SpritePaint _paint = new();

    public Sprite? Sprite { get; set; }

    /// <summary>How many units of the sprite make one of its object's: 71 show it in battle as large as in the interface.</summary>
    public float Density { get; set; } = 71;

    /// <summary>The point of the sprite that lies at the object's position, in parts of its size, y up.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>How much of the sprite is shown, 0 to 1, from its lower edge up.</summary>
    public float Threshold { get; set; } = 1;

    /// <summary>How much of its colours has turned grey, 0 to 1.</summary>
    public float Monochro { get; set; }

    internal override Box? Reach => new Box(-Pivot * Size, (Vector2.One - Pivot) * Size);
    internal override Sprite? Needs => Sprite;

    private Vector2 Size => Sprite.IsAlive() ? new Vector2(Sprite.Width, Sprite.Height) / Density : Vector2.Zero;

    internal override void Draw(SKCanvas canvas)
    {
        if (!Sprite.IsAlive() || Color.A <= 0 || Threshold <= 0)
            return;
        var size = Size;
        var (left, bottom) = (-Pivot.X * size.X, Pivot.Y * size.Y);
        var shown = Math.Min(Threshold, 1);
        var image = Sprite.Image;
        canvas.DrawImage(
            image, new SKRect(0, image.Height * (1 - shown), image.Width, image.Height),
            new SKRect(left, bottom - size.Y * shown, left + size.X, bottom), Sprite.Sampling, _paint.With(Color, Monochro));
    }

    internal override bool Covers(Vector2 point) => Reach!.Value.Contains(point);

    protected override void OnDestroyed() => _paint.Dispose();
}
