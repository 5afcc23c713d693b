namespace Orvane.Orchestra;

/// <summary>Notes are counted in half steps; C4 is 60.</summary>
internal static class Pitch
{
    private const string Scale = "C D EF G A B";

    /// <summary>A note with its octave: "C4", "F#5", "Bb3".</summary>
    public static bool TryParse(string text, out int key)
    {
        key = 0;
        if (text.Length is < 2 or > 3 || text[0] is < 'A' or > 'G' || !char.IsAsciiDigit(text[^1])
            || text.Length == 3 && text[1] is not ('#' or 'b'))
            return false;
        key = Scale.IndexOf(text[0]) + 12 * (text[^1] - '0' + 1) + (text[1] == '#' ? 1 : text[1] == 'b' ? -1 : 0);
        return true;
    }

    public static double Hertz(double key) => 440 * Math.Pow(2, (key - 69) / 12);
}
