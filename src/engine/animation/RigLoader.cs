/*
 * Reads a rig's JSON into RigPart, Motion and MotionTrack objects. Load resolves the part names
 * first, then reads the motions in file order, because a motion may build on one that was read
 * before it. ReadMotion, ReadTrack and ReadKeys each fall back to the model motion for whatever
 * the JSON leaves out. One list of cell names is shared by all motions and grows as they are read,
 * so keys can store a cell as an index.
 */
using System.Numerics;
using System.Text.Json;

namespace Orvane.Engine;

/// <summary>
/// Loads rigs. An unknown name is an error, because a motion that silently skips a part is hard to debug. A motion can extend an
/// earlier one with <c>"like": "idle"</c> and list only the differences.
/// </summary>
internal sealed class RigLoader() : AssetLoader<Rig>("characters/rigs", ".json")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        using var document = JsonDocument.Parse(read(Extension));
        var root = document.RootElement;
        // The names are gathered before the parts are built, so a part may name a parent that
        // comes later in the file.
        var names = root.GetProperty("parts").EnumerateArray().Select(part => part.GetProperty("name").GetString()!).ToArray();
        var parts = root.GetProperty("parts").EnumerateArray().Select(part => new RigPart(
            part.GetProperty("name").GetString()!,
            part.TryGetProperty("parent", out var parent) ? IndexOf(names, parent.GetString()!) : -1,
            part.GetProperty("pivot")[0].GetSingle(),
            part.GetProperty("pivot")[1].GetSingle())).ToArray();

        // These two entries must stay first: index 0 is the cell of Pose.AtRest, and index 1 has
        // to equal Rig.EmptyCell.
        var cells = new List<string> { "", "-" };
        var motions = new List<Motion>();
        foreach (var motion in root.GetProperty("motions").EnumerateObject())
        {
            try
            {
                // Only motions already in the list can be found, which also rules out cycles. If
                // several share the name, the first is the model.
                var like = motion.Value.TryGetProperty("like", out var model)
                    ? motions.Find(known => known.Name == model.GetString())
                        ?? throw new FormatException($"No earlier motion is called \"{model}\".")
                    : null;
                motions.Add(ReadMotion(motion.Name, motion.Value, like, names, cells));
            }
            catch (Exception error) when (error is FormatException or InvalidOperationException or KeyNotFoundException)
            {
                // Adds the motion's name to the message and keeps the cause as the inner
                // exception.
                throw new FormatException($"In the motion \"{motion.Name}\": {error.Message}", error);
            }
        }

        // The file has y down, the game y up.
        var box = root.GetProperty("box").EnumerateArray().Select(number => number.GetSingle()).ToArray();
        // Flipping y turns the box's lower edge into its minimum. A file box of x -50, y -200,
        // width 100, height 200 becomes (-50, 0) to (50, 200).
        return new Rig(
            name, new Box(new Vector2(box[0], -box[1] - box[3]), new Vector2(box[0] + box[2], -box[1])), parts, cells, motions);
    }

    private static Motion ReadMotion(string name, JsonElement json, Motion? like, string[] parts, List<string> cells)
    {
        // The array is copied because entries are replaced below, and the model motion must keep
        // its own. Tracks that are not replaced are shared by both motions.
        MotionTrack?[] tracks = like is null ? new MotionTrack?[parts.Length] : [.. like.Tracks];
        if (json.TryGetProperty("parts", out var moved))
        {
            foreach (var part in moved.EnumerateObject())
            {
                var index = IndexOf(parts, part.Name);
                tracks[index] = ReadTrack(part.Value, tracks[index] ?? new MotionTrack(), cells);
            }
        }

        // A motion's own events replace the inherited ones as a whole. OrderBy is stable, so
        // events on the same frame keep their file order.
        var events = json.TryGetProperty("events", out var written)
            ? [.. written.EnumerateArray().Select(entry => (entry[0].GetInt32(), entry[1].GetString()!)).OrderBy(entry => entry.Item1)]
            : like?.Events ?? [];
        var labels = json.TryGetProperty("labels", out var named)
            ? named.EnumerateObject().ToDictionary(label => label.Name, label => label.Value.GetInt32())
            : like?.Labels ?? new Dictionary<string, int>();
        var length = json.TryGetProperty("length", out var frames)
            ? frames.GetInt32()
            : like?.Length ?? throw new FormatException("It has no length.");
        // The face and cut flags are not inherited: a motion that extends a face motion must set
        // "face" again.
        return new Motion(name, length, Flag("face"), Flag("cut"), events, labels, tracks);

        bool Flag(string word) => json.TryGetProperty(word, out var flag) && flag.GetBoolean();
    }

    private static MotionTrack ReadTrack(JsonElement part, MotionTrack like, List<string> cells)
    {
        // Inheritance works per channel: a part that lists only "turn" keeps the model's move,
        // scale, fade, front and cell keys.
        return new MotionTrack
        {
            Move = ReadKeys(part, "move", 2) ?? like.Move,
            Turn = ReadKeys(part, "turn", 1) ?? like.Turn,
            Scale = ReadKeys(part, "scale", 2) ?? like.Scale,
            Fade = ReadKeys(part, "fade", 1) ?? like.Fade,
            Front = ReadKeys(part, "front", 1) ?? like.Front,
            Cell = part.TryGetProperty("cell", out var keys)
                ? [.. keys.EnumerateArray().Select(key => new MotionKey(key[0].GetSingle(), Cell(key[1].GetString()!), 0, default))]
                : like.Cell,
        };

        // Gives each distinct cell name one index across the whole rig, adding the name on first
        // use.
        int Cell(string cell)
        {
            if (!cells.Contains(cell))
                cells.Add(cell);
            return cells.IndexOf(cell);
        }
    }

    /// <summary>
    /// Null means the channel is absent and is inherited. An empty list gives an empty array
    /// instead, which clears the inherited keys.
    /// </summary>
    private static MotionKey[]? ReadKeys(JsonElement part, string channel, int values)
    {
        if (!part.TryGetProperty(channel, out var keys))
            return null;
        // A key is its frame, its values and an optional easing name. With two values, [10, 5, 0,
        // "out"] has four entries, more than three, so the easing is read from index 3.
        return [.. keys.EnumerateArray().Select(key => new MotionKey(
            key[0].GetSingle(),
            key[1].GetSingle(),
            values > 1 ? key[2].GetSingle() : 0,
            key.GetArrayLength() > values + 1
                ? Enum.Parse<MotionEase>(key[values + 1].GetString()!, ignoreCase: true)
                : MotionEase.Smooth))];
    }

    /// <summary>
    /// Array.IndexOf finds the first match, so of two parts with the same name only the earlier can
    /// be referred to.
    /// </summary>
    private static int IndexOf(string[] parts, string name)
    {
        var index = Array.IndexOf(parts, name);
        return index >= 0 ? index : throw new FormatException($"There is no part \"{name}\".");
    }
}
