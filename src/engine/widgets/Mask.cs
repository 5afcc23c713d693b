namespace Orvane.Engine;

/// <summary>Clips the drawing and the touches of its descendants to its rectangle.</summary>
[Needs(typeof(Rectangle))]
public sealed class Mask : Component;
