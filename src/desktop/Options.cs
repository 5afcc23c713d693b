namespace Orvane.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record Options
{
    public const string Help = """
        --data FOLDER        keep everything there (else in the user's folder for application data)
        --tour FILE          play a script against the game, without a window and as fast as possible
        --pictures FOLDER    where the tour puts its pictures
        --window             show the tour in the window
        """;

    public required string Data { get; init; }
    public string? Tour { get; init; }
    public string Pictures { get; init; } = "pictures";
    public bool ShowsWindow { get; init; }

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
            if (args[i] is not ("--data" or "--tour" or "--pictures"))
                problem = $"Unknown option: {args[i]}";
            else if (i + 1 == args.Length)
                problem = $"{args[i]} wants a value.";
            if (problem.Length > 0)
                return false;

            var value = args[++i];
            options = args[i - 1] switch
            {
                "--data" => options with { Data = value },
                "--tour" => options with { Tour = value },
                _ => options with { Pictures = value },
            };
        }

        // A tour starts with an empty player unless it is told where to look.
        if (options.Data.Length == 0)
        {
            options = options with
            {
                Data = options.Tour is not null
                    ? Directory.CreateTempSubdirectory("milfio-").FullName
                    : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "milfio"),
            };
        }
        return true;
    }
}
