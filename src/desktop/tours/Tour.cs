using System.Globalization;
using System.Numerics;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>Plays a scripted end-to-end run: a text file with one step per line. Its steps use the same input as a player.</summary>
internal sealed class Tour(string file, string pictures, GameHost host)
{
    public const double FrameLength = 1 / 60.0;
    private const double Patience = 30;

    private readonly List<string> _errors = [];
    private DateTime? _date;
    private Monkey? _monkey;
    private int _line;

    private Game Game => host.Game;

    private Server.GameServer OwnServer =>
        (host.Connection as SteppedServer)?.Server ?? throw new InputDriverException("Only a server of the tour's own does as it is told.");

    /// <summary>Plays the tour as fast as possible. Returns 0 if every step passed.</summary>
    public int PlayThrough()
    {
        foreach (var _ in Frames())
            Game.Step(FrameLength);
        return Result;
    }

    /// <summary>The exit code: 0 unless a step has failed.</summary>
    public int Result { get; private set; }

    /// <summary>Runs the steps, yielding whenever the game must advance one frame.</summary>
    public IEnumerable<int> Frames()
    {
        host.Logged += Note;
        var lines = File.ReadAllLines(file);
        for (_line = 1; _line <= lines.Length; _line++)
        {
            var words = lines[_line - 1].Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            IEnumerator<int>? step = null;
            while (TryMove(words, ref step))
                yield return 0;
            if (Result != 0)
                yield break;
        }
        Console.WriteLine($"{Path.GetFileName(file)}: all steps done.");
    }

    private bool TryMove(string[] words, ref IEnumerator<int>? step)
    {
        try
        {
            step ??= Step(words).GetEnumerator();
            var hasMore = step.MoveNext();
            if (_errors.Count == 0)
                return hasMore;
            Fail(string.Join('\n', _errors));
        }
        catch (InputDriverException error)
        {
            Fail(error.Message);
        }
        catch (Exception error) when (step is null && error is IndexOutOfRangeException or FormatException or IOException)
        {
            Fail($"\"{string.Join(' ', words)}\" can't be done: {error.Message}");
        }
        return false;
    }

    private void Fail(string reason)
    {
        Result = 1;
        Console.Error.WriteLine($"{Path.GetFullPath(file)}({_line}): {reason}");
        if (_monkey is not null)
            Console.Error.WriteLine("The monkey's last acts: " + string.Join(", ", _monkey.LastActions));
        if (host.IsStarted)
            Save($"{Path.GetFileNameWithoutExtension(file)}-failed");
    }

    private void Note(LogLevel level, string message)
    {
        if (level == LogLevel.Error)
            _errors.Add(message);
    }

    private IEnumerable<int> Step(string[] words)
    {
        // These steps configure the game before it starts.
        if (words[0] == "date")
        {
            _date = DateTime.Parse(string.Join(' ', words[1..]), CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal);
            return [];
        }
        if (words[0] == "player")
        {
            var player = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, "..", "players", words[1] + ".json");
            host.Prepare(File.ReadAllText(player), _date);
            return [];
        }
        if (words[0] == "download")
        {
            host.Downloads = true;
            return [];
        }
        if (!host.IsStarted || words[0] is "restart" or "kill")
            host.Start(_date);

        var hand = new InputDriver(Game);
        var rest = string.Join(' ', words[1..]);
        return words[0] switch
        {
            "restart" or "kill" => [0],
            "open" => Open(words[1], words[2..]),
            "wait" => Wait(() => hand.Exists(rest) && Game.Events.IsOn, $"\"{rest}\" did not come."),
            "tap" => hand.Tap(rest),
            "hold" => hand.Hold(words[1], Number(words[2])),
            "drag" => hand.Drag(Point(words[1]), Point(words[2]), Number(words[3])),
            "back" => hand.Back(),
            "run" => Run(Number(words[1])),
            "expect" when words[1] == "no" => Expect(string.Join(' ', words[2..]), isThere: false),
            "expect" => Expect(rest, isThere: true),
            "picture" => Picture(rest),
            "fault" => Strike(words[1], words.ElementAtOrDefault(2)),
            "give" => Give(words[1], (int)Number(words[2]), (int)Number(words[3])),
            "monkey" => LetPlay((int)Number(words[1]), (int)Number(words[2]), Number(words[3])),
            _ => throw new InputDriverException($"\"{words[0]}\" is no step."),
        };
    }

    /// <summary>Makes the next request fail: "fault maintenance", "fault lost /battles/result.mpac".</summary>
    private IEnumerable<int> Strike(string fault, string? path)
    {
        if (!OwnServer.Faults.TryInject(fault, path))
            throw new InputDriverException($"\"{fault}\" is no fault that a server has.");
        yield break;
    }

    /// <summary>Gives the player something: "give PricedCoin 0 50".</summary>
    private IEnumerable<int> Give(string type, int id, int amount)
    {
        if (!Enum.TryParse<Server.ResourceType>(type, out var resource))
            throw new InputDriverException($"\"{type}\" is nothing to be given.");
        OwnServer.Give(resource, id, amount);
        yield break;
    }

    /// <summary>Random input: "monkey 7 4 60" plays 4 rounds of 60 seconds with seed 7.</summary>
    private IEnumerable<int> LetPlay(int seed, int rounds, double seconds)
    {
        _monkey = new Monkey(host, OwnServer.Faults, seed);
        return _monkey.PlayRounds(rounds, seconds);
    }

    private IEnumerable<int> Open(string name, string[] values)
    {
        using (Game.Enter())
            Opener.Open(Game, name, values);
        foreach (var frame in Wait(() => Game.Events.IsOn && !IsLoading(), $"{name} did not open."))
            yield return frame;
    }

    private bool IsLoading()
    {
        using var _ = Game.Enter();
        return Asset.IsLoading;
    }

    private IEnumerable<int> Wait(Func<bool> condition, string complaint)
    {
        for (var end = Game.Time.Real + Patience; !condition();)
        {
            if (Game.Time.Real > end)
                throw new InputDriverException(complaint);
            yield return 0;
        }
    }

    private IEnumerable<int> Run(double seconds)
    {
        for (var end = Game.Time.Real + seconds; Game.Time.Real < end;)
            yield return 0;
    }

    private IEnumerable<int> Expect(string text, bool isThere)
    {
        var texts = new InputDriver(Game).Texts().ToArray();
        if (texts.Any(shown => shown.Contains(text, StringComparison.Ordinal)) != isThere)
            throw new InputDriverException(
                $"\"{text}\" is {(isThere ? "not " : "")}on the screen. There stands: {string.Join(" | ", texts)}");
        yield break;
    }

    private IEnumerable<int> Picture(string name)
    {
        yield return 0;
        Save(name);
    }

    private void Save(string name)
    {
        Directory.CreateDirectory(pictures);
        var path = Path.Combine(pictures, name + ".png");
        File.WriteAllBytes(path, Game.Drawing.CapturePng());
        Console.WriteLine(path);
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    private static Vector2 Point(string text)
    {
        return Values.TryNumbers(text, 2, out var numbers)
            ? new Vector2(numbers[0], numbers[1])
            : throw new InputDriverException($"\"{text}\" is no point.");
    }
}
