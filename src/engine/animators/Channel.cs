namespace Orvane.Engine;

/// <summary>The property that a track animates. Move, Turn, Scale and Color are relative to the part's rest values.</summary>
internal enum Channel
{
    /// <summary>x, y in canvas units, added.</summary>
    Move,
    /// <summary>Degrees counter-clockwise, added.</summary>
    Turn,
    /// <summary>One number or x, y; a factor.</summary>
    Scale,
    /// <summary>A factor, including alpha.</summary>
    Color,
    Active,
    Picture,
}
