namespace Orvane.Engine;

/// <summary>Distances from the four edges, in canvas units.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom);
