namespace Orvane.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record Options
{
    public const string Help = """
        --data FOLDER        keep everything there (else in the user's folder for application data)
        --resources          download nothing: everything comes with the program
        --tour FILE          play a script against the game, without a window and as fast as possible
        --pictures FOLDER    where the tour puts its pictures
        --window             show the tour in the window
        --sheet FILE         play all tours in tests/tours and put their pictures on one sheet
        --server ADDRESS     play on the server at http://NAME:PORT instead of one's own; wants --keys
        --keys FILE          the keys.json of that server
        --listen ADDRESS     let other machines play on this one, which they reach at http://NAME:PORT
        """;

    public required string Data { get; init; }

    /// <summary>A tour's own player goes with it.</summary>
    public bool IsDataTemporary { get; init; }
    public string? Tour { get; init; }
    public string Pictures { get; init; } = "pictures";
    public bool ShowsWindow { get; init; }
    public bool HasResources { get; init; }
    public string? Sheet { get; init; }

    /// <summary>Somebody else's server; none plays on one's own.</summary>
    public Uri? Server { get; init; }
    public string? Keys { get; init; }
    public Uri? Listen { get; init; }

    public static bool TryRead(string[] args, out Options options, out string problem)
    {
        options = new Options { Data = "" };
        problem = "";
        for (var i = 0; i < args.Length; i++)
        {
            if (args[i] == "--window")
            {
                options = options with { ShowsWindow = true };
                continue;
            }
            if (args[i] == "--resources")
            {
                options = options with { HasResources = true };
                continue;
            }
            if (args[i] is not ("--data" or "--tour" or "--pictures" or "--sheet" or "--server" or "--keys" or "--listen"))
                problem = $"Unknown option: {args[i]}";
            else if (i + 1 == args.Length)
                problem = $"{args[i]} wants a value.";
            else if (args[i] is "--server" or "--listen" && !IsAddress(args[i + 1]))
                problem = $"{args[i]} wants an address such as http://192.168.1.20:5100.";
            else if (args[i] is "--tour" or "--keys" && !File.Exists(args[i + 1]))
                problem = $"There is no file {args[i + 1]}.";
            if (problem.Length > 0)
                return false;

            var value = args[++i];
            options = args[i - 1] switch
            {
                "--data" => options with { Data = value },
                "--tour" => options with { Tour = value },
                "--sheet" => options with { Sheet = value },
                "--server" => options with { Server = new Uri(value) },
                "--keys" => options with { Keys = value },
                "--listen" => options with { Listen = new Uri(value) },
                _ => options with { Pictures = value },
            };
        }

        if (options.Server is null != options.Keys is null)
            problem = "--server and --keys go together: a server understands only who has its keys.";
        if (problem.Length > 0)
            return false;

        // A tour starts with an empty player unless it is told where to look.
        if (options.Data.Length == 0)
        {
            options = options with
            {
                IsDataTemporary = options.Tour is not null,
                Data = options.Tour is not null
                    ? Directory.CreateTempSubdirectory("milfio-").FullName
                    : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "milfio"),
            };
        }
        return true;
    }

    private static bool IsAddress(string text) => Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttp;
}
