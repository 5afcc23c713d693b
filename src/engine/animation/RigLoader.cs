using System.Numerics;
using System.Text.Json;

namespace Orvane.Engine;

/// <summary>Reads body plans. A word that means nothing is a fault: a motion that silently lacks a part is hard to find.</summary>
internal sealed class RigLoader() : AssetLoader<Rig>("characters/rigs", ".json")
{
    public override object Load(Library library, string name, Func<string, byte[]?> read)
    {
        using var document = JsonDocument.Parse(read(Ending));
        var root = document.RootElement;
        var names = root.GetProperty("parts").EnumerateArray().Select(part => part.GetProperty("name").GetString()!).ToArray();
        var parts = root.GetProperty("parts").EnumerateArray().Select(part => new RigPart(
            part.GetProperty("name").GetString()!,
            part.TryGetProperty("parent", out var parent) ? IndexOf(names, parent.GetString()!) : -1,
            part.GetProperty("pivot")[0].GetSingle(),
            part.GetProperty("pivot")[1].GetSingle())).ToArray();

        var cells = new List<string> { "", "-" };
        var motions = new List<Motion>();
        foreach (var motion in root.GetProperty("motions").EnumerateObject())
        {
            try
            {
                motions.Add(ReadMotion(motion.Name, motion.Value, names, cells));
            }
            catch (Exception error) when (error is FormatException or InvalidOperationException or KeyNotFoundException)
            {
                throw new FormatException($"In the motion \"{motion.Name}\": {error.Message}", error);
            }
        }

        // The file has y down, the game y up.
        var box = root.GetProperty("box").EnumerateArray().Select(number => number.GetSingle()).ToArray();
        return new Rig(
            name, new Box(new Vector2(box[0], -box[1] - box[3]), new Vector2(box[0] + box[2], -box[1])), parts, cells, motions);
    }

    private static Motion ReadMotion(string name, JsonElement json, string[] parts, List<string> cells)
    {
        var tracks = new MotionTrack?[parts.Length];
        foreach (var part in json.GetProperty("parts").EnumerateObject())
        {
            tracks[IndexOf(parts, part.Name)] = new MotionTrack
            {
                Move = ReadKeys(part.Value, "move", 2),
                Turn = ReadKeys(part.Value, "turn", 1),
                Scale = ReadKeys(part.Value, "scale", 2),
                Fade = ReadKeys(part.Value, "fade", 1),
                Front = ReadKeys(part.Value, "front", 1),
                Cell = part.Value.TryGetProperty("cell", out var keys)
                    ? [.. keys.EnumerateArray().Select(key => new MotionKey(key[0].GetSingle(), Cell(key[1].GetString()!), 0, default))]
                    : [],
            };
        }

        var events = json.TryGetProperty("events", out var written)
            ? written.EnumerateArray().Select(entry => (entry[0].GetInt32(), entry[1].GetString()!)).OrderBy(entry => entry.Item1).ToArray()
            : [];
        var labels = json.TryGetProperty("labels", out var named)
            ? named.EnumerateObject().ToDictionary(label => label.Name, label => label.Value.GetInt32())
            : [];
        return new Motion(name, json.GetProperty("length").GetInt32(), Flag("face"), Flag("cut"), events, labels, tracks);

        bool Flag(string word) => json.TryGetProperty(word, out var flag) && flag.GetBoolean();

        int Cell(string cell)
        {
            if (!cells.Contains(cell))
                cells.Add(cell);
            return cells.IndexOf(cell);
        }
    }

    private static MotionKey[] ReadKeys(JsonElement part, string channel, int values)
    {
        if (!part.TryGetProperty(channel, out var keys))
            return [];
        return [.. keys.EnumerateArray().Select(key => new MotionKey(
            key[0].GetSingle(),
            key[1].GetSingle(),
            values > 1 ? key[2].GetSingle() : 0,
            key.GetArrayLength() > values + 1 ? Enum.Parse<MotionEase>(key[values + 1].GetString()!, ignoreCase: true) : MotionEase.Smooth))];
    }

    private static int IndexOf(string[] parts, string name)
    {
        var index = Array.IndexOf(parts, name);
        return index >= 0 ? index : throw new FormatException($"There is no part \"{name}\".");
    }
}
