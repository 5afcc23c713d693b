using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// A component that draws. Within a camera, the front-most graphic is decided by the higher sorting layer, then the higher
/// sorting order, then the smaller z, then the later position in the hierarchy.
/// </summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;
    public int SortingLayer { get; set; }
    public int SortingOrder { get; set; }

    /// <summary>Whether the graphic receives touches. If false, they pass through to what is behind it.</summary>
    public bool TakesTouches { get; set; }

    /// <summary>True for the graphics on a disabled button.</summary>
    internal bool IsDimmed { get; set; }

    /// <summary>The bounds of everything drawn, in local units, y up. Used for culling; null disables culling.</summary>
    internal virtual Box? Bounds => null;

    /// <summary>
    /// A hash of everything but the transform that decides how the graphic looks. Without a graphics card, it is drawn again only when
    /// this changes. Null draws it in every frame.
    /// </summary>
    internal virtual int? Appearance => null;

    /// <summary>Whether the graphic, drawn with this transform, hides everything behind its bounds.</summary>
    internal virtual bool IsOpaque(in Matrix3x2 toPixels) => false;

    /// <summary>The sprite that will be drawn with this transform, if any, so that it can be decoded in advance.</summary>
    internal virtual Sprite? SpriteToDraw(in Matrix3x2 toPixels) => null;

    /// <summary>Draws around the object's origin, in local units, y down.</summary>
    internal abstract void Draw(SKCanvas canvas);

    /// <summary>Whether a point in local units, y up, hits the graphic.</summary>
    internal virtual bool Covers(Vector2 point) => Object.Rectangle is { } rectangle && rectangle.Box.Contains(point);
}
