using System.Numerics;
using SkiaSharp;

namespace Orvane.Engine;

/// <summary>
/// A component that draws. Within a camera, what has the higher sorting layer, then the higher sorting order, then the smaller z,
/// then the later place among the objects stands in front.
/// </summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;
    public int SortingLayer { get; set; }
    public int SortingOrder { get; set; }

    /// <summary>Whether a touch ends here or goes on to what lies behind.</summary>
    public bool TakesTouches { get; set; }

    /// <summary>Set on everything that stands on a button that is switched off.</summary>
    internal bool IsDimmed { get; set; }

    /// <summary>
    /// Around all that is drawn, in the object's own units and y up; none when nobody knows. What lies out of sight is not drawn.
    /// </summary>
    internal virtual Box? Reach => null;

    /// <summary>The sprite that is going to be drawn, if it is one.</summary>
    internal virtual Sprite? Needs => null;

    /// <summary>Draws around the object's origin, in its own units, y down as the drawing library has it.</summary>
    internal abstract void Draw(SKCanvas canvas);

    /// <summary>Whether a point, in the object's own units and y up, lies on what is drawn.</summary>
    internal virtual bool Covers(Vector2 point) => Object.Rectangle is { } rectangle && rectangle.Box.Contains(point);
}
