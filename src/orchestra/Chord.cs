namespace Orvane.Orchestra;

/// <summary>The names of chords and their tones.</summary>
internal static class Chord
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["M7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["add9"] = [0, 2, 4, 7],
        ["sus"] = [0, 5, 7],
        ["7sus"] = [0, 5, 7, 10],
        ["dim"] = [0, 3, 6],
        ["o7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["+"] = [0, 4, 8],
    };

    /// <summary>The chord's tones in ascending order, placed within the octave that starts at <paramref name="lowest"/>.</summary>
    public static int[] Voice(Line line, string name, int lowest)
    {
        var root = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
        if (!Kinds.TryGetValue(name[root..], out var tones) || !Pitch.TryParse(name[..root] + "0", out var key))
            throw line.Error($"\"{name}\" is not a chord.");
        return [.. tones.Select(tone => lowest + ((key + tone - lowest) % 12 + 12) % 12).Order()];
    }
}
