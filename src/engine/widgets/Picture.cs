using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>The side from which a partly filled picture is revealed.</summary>
public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,
    /// <summary>Radially, clockwise from the top.</summary>
    Clock,
}

/// <summary>Stretches a sprite over its rectangle. A null sprite draws nothing; see <see cref="IsSolid"/> for plain rectangles.</summary>
[Element("Picture")]
[Needs(typeof(Rectangle))]
public sealed class Picture : Graphic, IPreferredSize
{
    private readonly SpritePaint _paint = new();
    private Sprite? _sprite;
    private bool? _isSolid;
    private SKPath? _sector;
    private (SKRect Area, float Fill) _sectorKey;

    /// <summary>If the rectangle has no size yet, setting a sprite gives it the sprite's size.</summary>
    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            _sprite = value;
            _isSolid = false;
            if (value is not null && Object.Rectangle!.Size == Vector2.Zero)
                SetNativeSize();
            Object.Rectangle!.LayOutLater();
        }
    }

    /// <summary>
    /// Whether the picture is a plain rectangle in its colour. By default that is a picture that is not white and has never been
    /// assigned a sprite, not even null.
    /// </summary>
    public bool IsSolid
    {
        get => _isSolid ?? Color.WithAlpha(1) != Color.White;
        set => _isSolid = value;
    }

    /// <summary>Scales the sprite uniformly to fit the rectangle, centred, instead of stretching it.</summary>
    public bool KeepsAspect { get; set; }

    /// <summary>
    /// The visible fraction, 0 to 1. A nine-sliced sprite is shortened instead of clipped, so that a gauge keeps its round end,
    /// and is hidden once its borders no longer fit.
    /// </summary>
    public float Fill { get; set; } = 1;
    public FillFrom FillFrom { get; set; }

    /// <summary>Desaturation, 0 to 1.</summary>
    public float Monochro { get; set; }

    public Vector2 PreferredSize => _sprite is null ? Object.Rectangle!.Size : new Vector2(_sprite.Width, _sprite.Height);

    internal override Box? Bounds => Object.Rectangle!.Box;

    internal override int? Appearance => HashCode.Combine(
        HashCode.Combine(Color, Tint, IsDimmed, Monochro), _sprite.IsAlive() ? _sprite : null, IsSolid, KeepsAspect, Fill, FillFrom,
        Object.Rectangle!.Box);

    /// <summary>Multiplies the colour. Set by a button that is held or disabled.</summary>
    internal Color Tint { get; set; } = Color.White;

    public void SetNativeSize()
    {
        if (_sprite is not null)
            Object.Rectangle!.Size = PreferredSize;
    }

    internal override Sprite? SpriteToDraw(in Matrix3x2 toPixels) => _sprite?.Choose(Object.Rectangle!.Box.Size, toPixels);

    internal override bool IsOpaque(in Matrix3x2 toPixels) =>
        Color.A >= 1 && Fill >= 1 && !IsDimmed && !KeepsAspect
        && (_sprite.IsAlive() ? _sprite.Slice == default && SpriteToDraw(toPixels)!.IsOpaque : IsSolid);

    internal override void Draw(SKCanvas canvas)
    {
        if (Color.A <= 0 || Fill <= 0 || !_sprite.IsAlive() && !IsSolid)
            return;
        var box = Object.Rectangle!.Box;
        var area = new SKRect(box.Min.X, -box.Max.Y, box.Max.X, -box.Min.Y);
        if (area.Width <= 0 || area.Height <= 0)
            return;
        if (KeepsAspect && _sprite.IsAlive())
            area = area.AspectFit(new SKSize(_sprite.Width, _sprite.Height));

        var color = new Color(Color.R * Tint.R, Color.G * Tint.G, Color.B * Tint.B, IsDimmed ? Color.A / 2 : Color.A);
        var paint = _paint.With(color, Monochro, isFlat: !_sprite.IsAlive());
        var isSliced = _sprite.IsAlive() && _sprite.Slice != default;
        if (Fill < 1 && isSliced && FillFrom != FillFrom.Clock)
            area = FilledArea(area);
        else if (Fill < 1)
            Clip(canvas, area);

        if (!_sprite.IsAlive())
            canvas.DrawRect(area, paint);
        else if (isSliced)
            DrawSliced(canvas, _sprite, area, paint);
        else
            canvas.DrawImage(SpriteToDraw(canvas.TotalMatrix.ToGame())!.Image, area, Sprite.Sampling, paint);
        if (Fill < 1 && (!isSliced || FillFrom == FillFrom.Clock))
            canvas.Restore();
    }

    protected override void OnDestroyed()
    {
        _paint.Dispose();
        _sector?.Dispose();
    }

    private void DrawSliced(SKCanvas canvas, Sprite sprite, SKRect area, SKPaint paint)
    {
        var slice = sprite.Slice;
        var isShorterThanItsEnds = FillFrom is FillFrom.Top or FillFrom.Bottom
            ? area.Height < slice.Top + slice.Bottom
            : area.Width < slice.Left + slice.Right;
        if (Fill < 1 && isShorterThanItsEnds)
            return;

        const float pixels = Sprite.PixelsPerUnit;
        var image = sprite.Image;
        var middle = new SKRectI(
            (int)(slice.Left * pixels), (int)(slice.Top * pixels),
            image.Width - (int)(slice.Right * pixels), image.Height - (int)(slice.Bottom * pixels));

        // Nine-patch borders are drawn at their pixel size, so scale the canvas to pixels.
        canvas.Save();
        canvas.Scale(1 / pixels);
        canvas.DrawImageNinePatch(
            image, middle, new SKRect(area.Left * pixels, area.Top * pixels, area.Right * pixels, area.Bottom * pixels),
            SKFilterMode.Linear, paint);
        canvas.Restore();
    }

    private SKRect FilledArea(SKRect area) => FillFrom switch
    {
        FillFrom.Left => area with { Right = area.Left + area.Width * Fill },
        FillFrom.Right => area with { Left = area.Right - area.Width * Fill },
        FillFrom.Top => area with { Bottom = area.Top + area.Height * Fill },
        _ => area with { Top = area.Bottom - area.Height * Fill },
    };

    private void Clip(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        if (FillFrom != FillFrom.Clock)
        {
            canvas.ClipRect(FilledArea(area), antialias: true);
            return;
        }
        if (_sector is null || _sectorKey != (area, Fill))
        {
            _sector?.Dispose();
            _sector = CreateSector(area);
            _sectorKey = (area, Fill);
        }
        canvas.ClipPath(_sector, antialias: true);
    }

    private SKPath CreateSector(SKRect area)
    {
        using var path = new SKPathBuilder();
        var reach = Math.Max(area.Width, area.Height);
        path.MoveTo(area.MidX, area.MidY);
        path.ArcTo(SKRect.Create(area.MidX - reach, area.MidY - reach, reach * 2, reach * 2), -90, 360 * Fill, false);
        path.Close();
        return path.Detach();
    }
}
