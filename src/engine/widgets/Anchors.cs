using System.Numerics;

namespace Orvane.Engine;

/// <summary>The points of the parent to which a rectangle is attached, as fractions of the parent's size.</summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    /// <summary>
    /// Reads "center", "top", "bottomLeft" and so on, "fill" for the whole parent, "fillTop" for its upper edge, "fillLeft" for its
    /// left one.
    /// </summary>
    public static bool TryParse(string text, out Anchors anchors)
    {
        var word = text.ToUpperInvariant();
        var (x, y) = (new Vector2(0.5f), new Vector2(0.5f));
        if (word is "FILL" or "FILLTOP" or "FILLBOTTOM" or "FILLMIDDLE")
            x = new Vector2(0, 1);
        if (word is "FILL" or "FILLLEFT" or "FILLRIGHT" or "FILLCENTER")
            y = new Vector2(0, 1);
        if (word.EndsWith("LEFT", StringComparison.Ordinal))
            x = Vector2.Zero;
        if (word.EndsWith("RIGHT", StringComparison.Ordinal))
            x = Vector2.One;
        if (word.StartsWith("TOP", StringComparison.Ordinal) || word == "FILLTOP")
            y = Vector2.One;
        if (word.StartsWith("BOTTOM", StringComparison.Ordinal) || word == "FILLBOTTOM")
            y = Vector2.Zero;

        anchors = new Anchors(new Vector2(x.X, y.X), new Vector2(x.Y, y.Y));
        return word is "CENTER" or "TOP" or "BOTTOM" or "LEFT" or "RIGHT"
            or "TOPLEFT" or "TOPRIGHT" or "BOTTOMLEFT" or "BOTTOMRIGHT"
            or "FILL" or "FILLTOP" or "FILLBOTTOM" or "FILLMIDDLE" or "FILLLEFT" or "FILLRIGHT" or "FILLCENTER";
    }
}
