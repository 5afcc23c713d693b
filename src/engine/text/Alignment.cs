using System.Numerics;

namespace Orvane.Engine;

/// <summary>The position of content within a larger rectangle.</summary>
public enum Alignment
{
    Center,
    Left,
    Right,
    Top,
    Bottom,
    TopLeft,
    TopRight,
    BottomLeft,
    BottomRight,
}

internal static class Alignments
{
    /// <summary>The alignment as a fraction of the free space: 0 is left or bottom, 1 is right or top.</summary>
    public static Vector2 ToFraction(this Alignment alignment) => new(
        alignment switch
        {
            Alignment.Left or Alignment.TopLeft or Alignment.BottomLeft => 0,
            Alignment.Right or Alignment.TopRight or Alignment.BottomRight => 1,
            _ => 0.5f,
        },
        alignment switch
        {
            Alignment.Bottom or Alignment.BottomLeft or Alignment.BottomRight => 0,
            Alignment.Top or Alignment.TopLeft or Alignment.TopRight => 1,
            _ => 0.5f,
        });
}
