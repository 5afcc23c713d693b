/*
 * Splits a text into lines of words and settings, and rejects misspelt settings and surplus words
 * before a caller sees the line. Read yields the lines one at a time; callers then choose by Kind
 * and fetch values by position or by key. Settings stay text until they are fetched, so a
 * malformed number is reported only then. Errors carry the line's number in the text.
 */
using System.Globalization;

namespace Orvane.Orchestra;

/// <summary>One line of a score or recipe, split into words. Words of the form key=value are settings.</summary>
internal sealed class Line
{
    /// <summary>
    /// These lists build on each other and Kinds uses them, so they must stay in this order: static
    /// fields are initialised from top to bottom.
    /// </summary>
    private static readonly string[] OfLayers = ["at", "len", "attack", "release", "decay", "key", "vol", "touch", "pan", "trem", "copies"];
    private static readonly string[] OfPitched = [.. OfLayers, "f", "vib", "rough", "body"];
    private static readonly string[] OfVoices = [.. OfPitched, "mouth", "size", "tilt", "growl", "breath"];

    /// <summary>How many values each kind of line has, and which settings.</summary>
    private static readonly Dictionary<string, (int Values, string[] Settings)> Kinds = new()
    {
        ["play"] = (int.MaxValue, ["at", "vol", "pan", "step", "hold", "rise", "ring", "touch"]),
        ["say"] = (2, ["at", "vol", "pan", "pitch", "slow"]),
        ["part"] = (2, ["level", "pan", "room", "octave", "strum", "low", "like"]),
        ["section"] = (1, ["tempo", "vol"]),
        ["instrument"] = (1, ["ring", "vol"]),
        ["drum"] = (1, ["ring", "vol"]),
        ["word"] = (1, ["ring", "vol"]),
        ["cat"] = (1, [.. OfVoices, "pitch"]),
        ["tone"] = (0, [.. OfPitched, "h", "glow"]),
        ["string"] = (0, [.. OfPitched, "pick", "soft", "damp"]),
        ["voice"] = (0, OfVoices),
        ["noise"] = (0, [.. OfLayers, "band", "low", "q"]),
        ["loudness"] = (1, []),
        ["room"] = (1, []),
        ["loop"] = (1, []),
        ["tempo"] = (1, []),
        ["meter"] = (1, []),
        ["swing"] = (1, []),
        ["transpose"] = (1, []),
        ["end"] = (1, []),
        ["hall"] = (1, []),
        ["length"] = (1, []),
    };

    private readonly Dictionary<string, string> _settings;

    private Line(int number, string[] words, Dictionary<string, string> settings) => (Number, Words, _settings) = (number, words, settings);

    public int Number { get; }
    /// <summary>
    /// Includes the settings, so a name that is fetched with Word(1) must stand before any
    /// key=value.
    /// </summary>
    public string[] Words { get; }
    public string Kind => Words[0];

    /// <summary>The words after the first that are not settings.</summary>
    public IEnumerable<string> Values => Words.Skip(1).Where(word => !word.Contains('='));

    public static IEnumerable<Line> Read(string text)
    {
        // Blank lines and comments are skipped but still counted, so the number matches the text
        // as written. As an iterator, Read throws for a bad line only when the caller reaches it.
        foreach (var (index, line) in text.Split('\n').Index())
        {
            var words = line.Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            var settings = new Dictionary<string, string>();
            foreach (var word in words.Skip(1))
            {
                // The first "=" splits the word, and a word that begins with "=" is no setting. If
                // a key is repeated, the last value wins.
                if (word.IndexOf('=') is > 0 and var sign)
                    settings[word[..sign]] = word[(sign + 1)..];
            }
            var read = new Line(index + 1, words, settings);
            read.Check();
            yield return read;
        }
    }

    /// <summary>Returns a copy in which the other line's settings override this line's.</summary>
    public Line With(Line other)
    {
        // Copies the settings, so this line stays as it was. The result is not checked again, so a
        // cat's "pitch" may end up on a voice line, which would not accept it in the text.
        var settings = new Dictionary<string, string>(_settings);
        foreach (var (key, value) in other._settings)
            settings[key] = value;
        return new Line(Number, Words, settings);
    }

    public bool Has(string key) => _settings.ContainsKey(key);
    public string Text(string key, string fallback = "") => _settings.GetValueOrDefault(key, fallback);
    /// <summary>
    /// The fallback covers a missing key only. Text that is no number throws.
    /// </summary>
    public double Get(string key, double fallback) => _settings.TryGetValue(key, out var text) ? Parse(text) : fallback;
    /// <summary>
    /// A written list replaces the fallback as a whole: "copies=3" yields one value, not 3 and the
    /// default 0.
    /// </summary>
    public double[] List(string key, params double[] fallback) =>
        _settings.TryGetValue(key, out var text) ? [.. text.Split(',').Select(Parse)] : fallback;

    /// <summary>The word at the index. Throws if the line is too short.</summary>
    public string Word(int index) => index < Words.Length ? Words[index] : throw Error($"The line \"{Kind}\" is too short.");

    /// <summary>
    /// The invariant culture makes the point the decimal sign whatever the player's language is.
    /// </summary>
    public double Parse(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Error($"\"{text}\" is not a number.");

    /// <summary>
    /// Returns the exception instead of throwing it, so that callers can write "throw
    /// line.Error(...)" inside an expression.
    /// </summary>
    public ScoreException Error(string message) => new(Number, message);

    /// <summary>
    /// Lets unknown kinds pass, leaving it to the caller to reject them, as Effect.Play does. Too
    /// few values are not noticed here but by Word.
    /// </summary>
    private void Check()
    {
        // A part can be called like a kind of line, and then its bars begin like one.
        if (Words is [_, "|", ..] || !Kinds.TryGetValue(Kind, out var known))
            return;
        // Looks at the first value beyond the limit: "say" takes 2, so a third one is reported.
        // For "play" the limit is out of reach.
        if (Values.ElementAtOrDefault(known.Values) is { } loose)
            throw Error($"\"{loose}\" is not a setting of the form key=value.");
        if (_settings.Keys.Except(known.Settings).FirstOrDefault() is { } misspelt)
            throw Error($"\"{misspelt}\" is not a setting of \"{Kind}\".");
    }
}
