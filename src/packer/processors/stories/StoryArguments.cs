using System.Globalization;
using System.Text.Json.Nodes;

namespace Orvane.Packing;

/// <summary>Turns the words after a direction into record fields.</summary>
internal static class StoryArguments
{
    /// <summary>The fields that a direction's first words fill, in order.</summary>
    private static readonly Dictionary<string, string[]> Required = new()
    {
        ["SetBg"] = ["_bg"],
        ["ChangeScene"] = ["_bg", "_color"],
        ["WalkingChangeScene"] = ["_bg"],
        ["PictureShow"] = ["_picture", "_position"],
        ["PictureHide"] = ["_label"],
        ["FadeIn"] = ["_time", "_color"],
        ["FadeOut"] = ["_time", "_color"],
        ["FadePlayer"] = ["_time", "_color"],
        ["ShakePlayer"] = ["_x", "_y", "_time"],
        ["PlayBGM"] = ["_audio"],
        ["PlaySE"] = ["_audio"],
        ["PlayCV"] = ["_audio"],
        ["ObjectCreate"] = ["_label", "_position"],
        ["ObjectDestroy"] = ["_label"],
        ["ObjectConfigure"] = ["_label", "_scale"],
        ["ObjectFlip"] = ["_label"],
        ["ObjectMove"] = ["_label", "_position"],
        ["ObjectPlay"] = ["_label", "_animation"],
        ["MotionMove"] = ["_position"],
        ["MotionWarp"] = ["_position"],
        ["MotionPlay"] = ["_animation"],
        ["ConfigureSS"] = ["_scale"],
        ["SetNextIdle"] = ["_nextIdle"],
        ["PlayAnimation"] = ["_animationName"],
        ["MoveToObject"] = ["_label"],
        ["MoveTo"] = ["_position"],
    };

    /// <summary>After the required words, "speed=2" sets the field _speed and "loop" sets the flag _loop.</summary>
    public static JsonObject Parse(string direction, string[] words)
    {
        var required = Required.GetValueOrDefault(direction, []);
        if (words.Length < required.Length)
            throw new FormatException($"{direction} needs {string.Join(", ", required.Select(field => field[1..]))}.");
        var fields = new JsonObject();
        foreach (var (field, word) in required.Zip(words))
            fields[field] = ValueOf(word);
        foreach (var pair in words[required.Length..].Select(word => word.Split('=', 2)))
            fields["_" + pair[0]] = pair.Length == 1 ? true : ValueOf(pair[1]);
        return fields;
    }

    public static double NumberOf(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    private static JsonNode ValueOf(string word) => word switch
    {
        ['(', .. var point, ')'] when point.Split(',') is [var x, var y] => new JsonArray(NumberOf(x), NumberOf(y), 0),
        _ when double.TryParse(word, CultureInfo.InvariantCulture, out var number) => number,
        _ => word,
    };
}
