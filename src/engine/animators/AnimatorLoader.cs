/*
 * Turns controller XML into states, tracks and keys, going down one level per method from Load to
 * TryReadKey. TypeOf picks the type that a key's text is parsed as, and TryReadKey packs the
 * result into a Vector4, or a sprite beside it, in the layout that AnimatedPart.Apply reads.
 * Malformed content throws a fault with its location in the file.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Orvane.Engine;

/// <summary>
/// Loads animator controllers. Each element of a state is a track named after its channel. Keys are separated by ";" and consist
/// of time, value and an optional easing towards the next key: <c>keys="0 0.8 OutBack; 0.2 1"</c>.
/// </summary>
internal sealed class AnimatorLoader() : AssetLoader<AnimatorController>("animators", ".xml")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        var file = PathOf(name) + Extension;
        var root = ContentXml.Read(file, read(Extension)!);
        // State names must be unique, since the controller's dictionary throws on a duplicate.
        return new AnimatorController(name, [.. root.Elements("State").Select(state => ReadState(library, file, state))]);
    }

    private static AnimatorState ReadState(Library library, string file, XElement element)
    {
        var tracks = element.Elements().Select(track => ReadTrack(library, file, track)).ToArray();
        // ReadTrack guarantees at least one key and ascending times, so the last key is the
        // latest. The nullable cast makes Max return null for a state without tracks, where it
        // would otherwise throw; the length is then 0.
        var end = tracks.Max(track => (double?)track.Keys[^1].Time) ?? 0;
        // An explicit length wins over the last key's time. Tracks ending at 0.2 and 0.5 give 0.5
        // seconds unless the attribute says otherwise.
        return new AnimatorState(
            (string?)element.Attribute("name") ?? throw Location.Of(file, element).Fault("A state needs a name."),
            (double?)element.Attribute("seconds") ?? end,
            (bool?)element.Attribute("loop") ?? false,
            (string?)element.Attribute("trigger"),
            tracks);
    }

    private static Track ReadTrack(Library library, string file, XElement element)
    {
        if (!Enum.TryParse<Channel>(element.Name.LocalName, out var channel))
            throw Location.Of(file, element)
                .Fault($"A state has no <{element.Name.LocalName}>, only {string.Join(", ", Enum.GetNames<Channel>())}.");
        if (channel == Channel.Active && element.Attribute("part") is null)
            throw Location.Of(file, element).Fault("An animator can't switch its own object off: it could not switch it on again.");
        if (element.Attribute("keys") is not { } keys)
            throw Location.Of(file, element).Fault("A track needs keys.");

        var read = new List<Key>();
        foreach (var text in keys.Value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (!TryReadKey(library, channel, text.Split(' ', StringSplitOptions.RemoveEmptyEntries), out var key))
                throw Location.Of(file, keys).Fault($"\"{text}\" is no key of <{channel}>.");
            // Times must strictly increase; two keys at the same time are rejected too.
            if (read.Count > 0 && key.Time <= read[^1].Time)
                throw Location.Of(file, keys).Fault($"The key at {key.Time} is not later than the one before it.");
            read.Add(key);
        }
        // Reached when the attribute holds only blanks or semicolons, since empty entries are
        // dropped.
        if (read.Count == 0)
            throw Location.Of(file, keys).Fault("A track needs keys.");
        return new Track(channel, (string?)element.Attribute("part") ?? "", [.. read]);
    }

    /// <summary>
    /// Returns false on bad input and leaves the error to ReadTrack, which knows the location.
    /// Words are split at spaces, so a pair has to be written without one, as in "0.2 10,20".
    /// </summary>
    private static bool TryReadKey(Library library, Channel channel, string[] words, out Key key)
    {
        key = default;
        var ease = Ease.Linear;
        // The easing is parsed only if there is a third word; with two words it stays linear.
        if (words.Length is not (2 or 3)
            || !double.TryParse(words[0], CultureInfo.InvariantCulture, out var time)
            || words.Length == 3 && !Enum.TryParse(words[2], out ease)
            || !Values.TryParse(words[1], TypeOf(channel, words[1]), library, out var value))
        {
            return false;
        }

        // A single number fills all four components, so a scale of 0.8 applies to both x and y,
        // and a turn finds its degrees in X. False and sprites become zero; a sprite travels in
        // the key's last argument.
        key = new Key(time, value switch
        {
            Vector2 pair => new Vector4(pair, 0, 0),
            float number => new Vector4(number),
            Color color => new Vector4(color.R, color.G, color.B, color.A),
            true => Vector4.One,
            _ => Vector4.Zero,
        }, ease, value as Sprite);
        return true;
    }

    /// <summary>
    /// A scale without a comma is one number, as in "0.8"; "0.8,1" is read as a pair. Move falls to
    /// the last case and always needs a pair.
    /// </summary>
    private static Type TypeOf(Channel channel, string value) => channel switch
    {
        Channel.Turn => typeof(float),
        Channel.Color => typeof(Color),
        Channel.Active => typeof(bool),
        Channel.Picture => typeof(Sprite),
        Channel.Scale when !value.Contains(',', StringComparison.Ordinal) => typeof(float),
        _ => typeof(Vector2),
    };
}
