using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Orvane.Packing;

/// <summary>
/// Expands the shorthand for a chapter's waves. "35: 3L9@4+0 ~4L9/13+20" lasts 35 seconds; enemy 3 at level 9 spawns in lane 4
/// after 0 seconds; enemy 4 spawns about every 13 seconds, starting after 20. Enemies with a lane get instance ids counted from 1
/// through the whole chapter. They spawn early if an enemy shortly before them is defeated, except when written as "3L9@4=8".
/// </summary>
internal static partial class WaveShorthand
{
    /// <summary>An enemy spawns early once the one that is this many places before it in the wave is defeated.</summary>
    private const int EarlySpawnDistance = 3;

    private static readonly string[] Fields = ["waves", "rareWaves"];

    public static void Expand(JsonObject record)
    {
        foreach (var field in Fields)
        {
            if (record[field] is not JsonArray waves)
                continue;
            var instance = 0;
            record[field] = new JsonArray([.. waves.Select((wave, index) => wave is JsonValue line
                ? Read(line.GetValue<string>(), $"{field}[{index}]", ref instance)
                : wave!.DeepClone())]);
        }
    }

    private static JsonObject Read(string line, string place, ref int instance)
    {
        var parts = line.Split(':');
        if (parts.Length != 2 || !TryNumber(parts[0], out var duration) || duration <= 0)
            throw new FormatException($"{place}: A wave must have the form \"seconds: enemies\".");
        var (placed, random) = (new List<(JsonObject Enemy, bool IsExact)>(), new JsonArray());
        foreach (var entry in parts[1].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Entry().Match(entry) is not { Success: true } match)
                throw new FormatException($"{place}: \"{entry}\" is not a valid enemy. Write \"3L9@4+0\" or \"~4L9/13+20\".");
            var enemy = new JsonObject { ["_enemy"] = Number(match, "enemy"), ["_level"] = Number(match, "level") };
            var (where, after) = (Number(match, "where"), Number(match, "after"));
            if (match.Groups["random"].Length > 0)
            {
                random.Add((JsonNode)new JsonObject { ["enemy"] = enemy, ["interval"] = where, ["delay"] = after });
            }
            else
            {
                var spawn = new JsonObject
                {
                    ["enemy"] = enemy,
                    ["instanceId"] = ++instance,
                    ["lane"] = where,
                    ["appearTime"] = after / duration,
                };
                placed.Add((spawn, match.Groups["timing"].Value == "="));
            }
        }
        AllowEarlySpawns(placed);
        var enemies = new JsonArray([.. placed.Select(spawn => spawn.Enemy)]);
        return new JsonObject { ["duration"] = duration, ["fixedEnemies"] = enemies, ["randomSpawnEnemies"] = random };
    }

    private static void AllowEarlySpawns(List<(JsonObject Enemy, bool IsExact)> placed)
    {
        var order = placed.OrderBy(spawn => spawn.Enemy["appearTime"]!.GetValue<double>()).ToList();
        for (var i = 1; i < order.Count; i++)
        {
            if (!order[i].IsExact)
                order[i].Enemy["deadInstanceIds"] = new JsonArray(order[Math.Max(0, i - EarlySpawnDistance)].Enemy["instanceId"]!.DeepClone());
        }
    }

    private static bool TryNumber(string text, out double number) => double.TryParse(text, CultureInfo.InvariantCulture, out number);

    private static double Number(Match match, string group) => double.Parse(match.Groups[group].ValueSpan, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^(?<random>~?)(?<enemy>\d+)L(?<level>\d+)[@/](?<where>[\d.]+)(?<timing>[+=])(?<after>[\d.]+)$")]
    private static partial Regex Entry();
}
