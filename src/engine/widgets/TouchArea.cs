using SkiaSharp;

namespace Orvane.Engine;

/// <summary>An invisible graphic that receives the touches on its rectangle.</summary>
[Element("TouchArea")]
[Needs(typeof(Rectangle))]
public class TouchArea : Graphic
{
    public TouchArea() => TakesTouches = true;

    internal sealed override Box? Bounds => Object.Rectangle!.Box;

    internal sealed override int? Appearance => 0;

    internal sealed override void Draw(SKCanvas canvas) { }
}
