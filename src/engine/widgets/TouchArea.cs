using SkiaSharp;

namespace Orvane.Engine;

/// <summary>Draws nothing and takes the touches on its rectangle.</summary>
[Element("TouchArea")]
[Needs(typeof(Rectangle))]
public class TouchArea : Graphic
{
    public TouchArea() => TakesTouches = true;

    internal sealed override void Draw(SKCanvas canvas) { }
}
