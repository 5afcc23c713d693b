namespace Orvane.Engine;

/// <summary>Cuts off what its children draw outside its rectangle; what is cut off is not touched either.</summary>
[Needs(typeof(Rectangle))]
public sealed class Mask : Component;
