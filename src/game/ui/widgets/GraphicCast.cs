namespace Orvane.UI;

/// <summary>Catches touches where there is nothing to see.</summary>
public sealed class GraphicCast : TouchArea;
