namespace Orvane.UI;

/// <summary>An invisible touch target.</summary>
public sealed class GraphicCast : TouchArea;
