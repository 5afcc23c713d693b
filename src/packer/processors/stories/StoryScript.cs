using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Orvane.Stories;

namespace Orvane.Packing;

/// <summary>
/// Reads a story script; docs/stories.md describes the notation. An action's id is the story's id × 1000 plus its line number.
/// </summary>
internal sealed partial class StoryScript(Source source, StoryCast cast)
{
    private const int IdsPerStory = 1000;
    private const string Tasks = "_motionEventTasks";

    private static readonly HashSet<string> Directions = [.. typeof(StoryActionForm).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(StoryActionForm))).Select(type => type.Name)];

    private readonly List<JsonObject> _actions = [];

    /// <summary>The speaker and face of the last action, if it is a line. They are resolved after its "+" directions.</summary>
    private (StoryCast.Role Role, string Face)? _speaker;

    private JsonObject Last => _actions.Count > 0 ? _actions[^1] : throw new FormatException("This needs an action before it.");

    public static int LineOf(int actionId) => actionId % IdsPerStory;

    public (JsonObject Story, IReadOnlyList<JsonObject> Actions) Expand()
    {
        var lines = Encoding.UTF8.GetString(source.Read()).ReplaceLineEndings("\n").Split('\n');
        var headLength = lines.TakeWhile(line => line.Length > 0).Count();
        var number = 1;
        try
        {
            var story = JsonNode.Parse(string.Concat(lines[..headLength]))!.AsObject();
            var id = (int?)story["id"] ?? throw new FormatException("The story has no id.");
            if (lines.Length >= IdsPerStory)
                throw new FormatException($"A script must have fewer than {IdsPerStory} lines.");
            for (var next = headLength + 1; next <= lines.Length; next++)
            {
                number = next;
                Read(lines[next - 1].Trim(), id * IdsPerStory + next);
                if (_speaker is null || lines.ElementAtOrDefault(next)?.TrimStart().StartsWith('+') == true)
                    continue;
                // Faults of a spoken line are found only after its "+" directions.
                number = LineOf((int)Last["id"]!);
                CompleteLine();
            }
            Link(story, id);
            return (story, _actions);
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            throw source.Fault(error.Message, number);
        }
    }

    private static JsonArray TasksOf(JsonObject action) => (action[Tasks] ??= new JsonArray()).AsArray();

    private static bool IsWalk(MotionEventType type) =>
        type == MotionEventType.ReplaceSS || type.ToString().StartsWith("Move", StringComparison.Ordinal);

    private static MotionEventType? InstructionOf(string word) => Enum.TryParse<MotionEventType>(word, out var type) ? type : null;

    private static JsonObject CreateTask(MotionEventType type, StoryCast.Role role, int position, JsonObject option) => new()
    {
        ["_positionId"] = position,
        ["_unitType"] = role.Unit.ToString(),
        ["_unitId"] = role.Id,
        [$"_{role.Unit.ToString()!.ToLowerInvariant()}Container"] = role.Id,
        ["_eventType"] = type.ToString(),
        ["_option"] = option.Count > 0 ? option : null,
    };

    /// <summary>"name (face): text", where the face is optional.</summary>
    [GeneratedRegex(@"^(?<name>[^\s:]+)( \((?<face>\w+)\))?: (?<text>.+)$")]
    private static partial Regex SpokenLine();

    private void Read(string line, int id)
    {
        if (line is "" or ['#', ..])
            return;
        if (SpokenLine().Match(line) is { Success: true } spoken)
        {
            _speaker = (cast[spoken.Groups["name"].Value], spoken.Groups["face"].Value);
            _actions.Add(new JsonObject { ["id"] = id, ["_message"] = spoken.Groups["text"].Value.Replace(@"\n", "\n") });
            return;
        }
        switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case ["pause", var seconds]:
                Last["nextIdleTime"] = StoryArguments.NumberOf(seconds);
                break;
            case ["tap"]:
                Last["isTap"] = true;
                break;
            case ["+", "cv", var voice]:
                Last["_cv"] = voice;
                break;
            case ["+", "explosion", var sound]:
                Last["kind"] = "MessageWithExplosion";
                Last["_se"] = sound;
                break;
            case ["+", var instruction, var actor, .. var words] when InstructionOf(instruction) is { } type:
                TasksOf(Last).Add(ReadTask(type, actor, words));
                break;
            case ["+", ..]:
                throw new FormatException("After \"+\", write cv, explosion, or a stage instruction and its actor.");
            case [var direction, .. var words]:
                _actions.Add(ReadAction(direction, words));
                Last["id"] = id;
                break;
        }
    }

    private JsonObject ReadAction(string direction, string[] words)
    {
        if (InstructionOf(direction) is not null || direction.StartsWith("Motion", StringComparison.Ordinal))
            return words is [var actor, .. var rest]
                ? ReadActorAction(direction, actor, rest)
                : throw new FormatException("Name an actor.");

        // Otherwise an error in a later line, where an actor is missing, would hide it.
        if (!Directions.Contains(direction))
            throw new FormatException($"There is no direction \"{direction}\".");
        var action = StoryArguments.Parse(direction, words);
        action["kind"] = direction;
        if (direction == "PictureShow")
            action["_label"] ??= words[0];
        if (direction == "ObjectCreate")
            action["_storyObject"] = cast[words[0]].Id;
        if (direction == "DestroyAllMotions" || action.ContainsKey("_destroysAllMotions"))
            cast.Clear();
        return action;
    }

    private JsonObject ReadActorAction(string direction, string actor, string[] words)
    {
        if ((direction == "MotionCreate" ? MotionEventType.WaitSS : InstructionOf(direction)) is { } type)
        {
            var task = ReadTask(type, actor, words);
            var action = new JsonObject { ["kind"] = direction, ["_positionId"] = (int)task["_positionId"]! };
            // Only a task can create an actor, and the loops have no action kinds of their own.
            if (type != MotionEventType.ReplaceSS && (actor.Contains('@') || LoopMotions.Names.ContainsKey(type)))
                action["kind"] = "MotionCreate";
            if ((string?)action["kind"] is "MotionCreate" or "ReplaceSS")
                action["_motionEventTask"] = task;
            else if (task["_option"] is { } option)
                action["_option"] = option.DeepClone();
            return action;
        }

        if (actor.Contains('@'))
            throw new FormatException($"{direction} cannot bring an actor onto the stage.");
        var (_, position) = cast.Resolve(actor);
        if (direction == "MotionDestroy")
            cast.Remove(position);
        var fields = direction == "MotionEventExecuter"
            ? new JsonObject { ["_motionEvents"] = JsonSerializer.SerializeToNode(words) }
            : StoryArguments.Parse(direction, words);
        (fields["kind"], fields["_positionId"]) = (direction, position);
        return fields;
    }

    private JsonObject ReadTask(MotionEventType type, string actor, string[] words)
    {
        var (role, position) = cast.Resolve(actor, replaces: type == MotionEventType.ReplaceSS);
        var option = StoryArguments.Parse(type.ToString(), words);
        if (IsWalk(type))
        {
            option["_speed"] = role.Pace * ((double?)option["_speed"] ?? 1);
            // A walk ends the speaker's face, so the actor resumes it on arrival.
            option["_nextIdle"] ??= _speaker is (var speaker, { Length: > 0 } face) && speaker == role ? face : "idle";
        }
        if (type == MotionEventType.DestroySS)
            cast.Remove(position);
        return CreateTask(type, role, position, option);
    }

    /// <summary>Chooses the window and kind of the line that has just been read, and makes the face its first task.</summary>
    private void CompleteLine()
    {
        if (_speaker is not var (role, face))
            return;
        _speaker = null;
        if (face.Length > 0)
        {
            var loop = LoopMotions.Names.FirstOrDefault(motion => motion.Value == face).Key;
            if (loop == MotionEventType.None)
                throw new FormatException($"There is no face \"{face}\".");
            TasksOf(Last).Insert(0, CreateTask(loop, role, cast.Resolve(role.Name).Position, []));
        }

        var position = cast.PositionOf(role);
        var window = role.Window
            ?? (((string)Last["_message"]!).Contains("！！", StringComparison.Ordinal) ? WindowType.Jagged
                : position is 3 or 4 or 5 ? WindowType.Right
                : WindowType.Left);
        Last["_speaker"] = role.Name;
        Last["_windowType"] = window.ToString();
        Last["kind"] ??= window switch
        {
            WindowType.Jagged when role.Unit is null && !Last.ContainsKey(Tasks) => "Message",
            WindowType.Left or WindowType.Right when position is 3 or 6 => "CommonMessage",
            _ => $"{window}Message",
        };
    }

    private void Link(JsonObject story, int storyId)
    {
        int[] ids = [.. _actions.Select(action => (int)action["id"]!)];
        story["actions"] = JsonSerializer.SerializeToNode(ids);
        foreach (var (index, action) in _actions.Index())
            (action["story"], action["nextStoryId"]) = (storyId, ids.ElementAtOrDefault(index + 1));
    }
}
