namespace Orvane.Engine;

/// <summary>What a track changes on its part. Moves, turns, scales and colours are laid over how the part stands at rest.</summary>
internal enum Channel
{
    /// <summary>x, y in canvas units, added.</summary>
    Move,
    /// <summary>Degrees counter-clockwise, added.</summary>
    Turn,
    /// <summary>One number or x, y; a factor.</summary>
    Scale,
    /// <summary>A factor, its opacity too.</summary>
    Color,
    Active,
    Picture,
}
