using System.CommandLine;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>The command-line options of the game.</summary>
internal sealed record Options
{
    /// <summary>The data folder, or null for the default: the user's for a normal start, a temporary one for each tour.</summary>
    public string? Data { get; init; }

    /// <summary>Tour files, and folders to search for them.</summary>
    public required string[] Tours { get; init; }

    /// <summary>Where tours write their pictures, or null to skip drawing them.</summary>
    public string? Pictures { get; init; }
    public bool ShowsWindow { get; init; }

    /// <summary>Null lets the window choose.</summary>
    public Renderer? Renderer { get; init; }
    public bool HasResources { get; init; }
    public string? Sheet { get; init; }

    /// <summary>Address of a remote server, or null to host a local one.</summary>
    public Uri? Server { get; init; }
    public string? Keys { get; init; }
    public Uri? Listen { get; init; }
    public string? Link { get; init; }

    /// <summary>
    /// Builds the command that parses the options and passes them to <paramref name="run"/>, which returns the exit code.
    /// </summary>
    public static RootCommand CreateCommand(Func<Options, int> run)
    {
        var data = new PathOption("--data")
        {
            HelpName = "FOLDER",
            Description = "Keep saves and the local server here instead of in the user's application data folder.",
        };
        var resources = new Option<bool>("--resources") { Description = "Use the assets shipped with the program; download nothing." };
        var tour = new Option<FileSystemInfo[]>("--tour")
        {
            HelpName = "PATH",
            Description = "Play these tour files, or all tours in these folders, without a window and as fast as possible.",
            AllowMultipleArgumentsPerToken = true,
        }.AcceptExistingOnly();
        var pictures = new PathOption("--pictures")
        {
            HelpName = "FOLDER",
            Description = "Where a tour writes its pictures.",
            DefaultValueFactory = _ => "pictures",
        };
        var window = new Option<bool>("--window") { Description = "Show the tour in the window." };
        var renderer = new Option<Renderer?>("--renderer")
        {
            Description = "How the window is drawn. By default in memory where there is no graphics card, otherwise through OpenGL.",
        };
        var sheet = new PathOption("--sheet")
        {
            HelpName = "FILE",
            Description = "Also put the pictures of the tours on one sheet.",
        };
        var server = new AddressOption("--server", "Play on the server at this address instead of a local one. Requires --keys.");
        var keys = new Option<FileInfo>("--keys") { HelpName = "FILE", Description = "The keys.json of that server." }.AcceptExistingOnly();
        var listen = new AddressOption("--listen", "Open the local server to other machines at this address.");
        var link = new Option<string>("--link") { HelpName = "URL", Description = "Pass a link to the game at start-up." };

        var command = new RootCommand("ミルフィオ, a cat-battle game.")
        {
            data, resources, tour, pictures, window, renderer, sheet, server, keys, listen, link,
        };
        command.Validators.Add(result =>
        {
            if (result.GetResult(server) is null != result.GetResult(keys) is null)
                result.AddError("--server and --keys must be given together.");
            if (result.GetResult(sheet) is not null && result.GetResult(tour) is null)
                result.AddError("--sheet requires --tour.");
        });
        command.SetAction(result => run(new Options
        {
            Data = result.GetValue(data),
            HasResources = result.GetValue(resources),
            Tours = [.. result.GetValue(tour)?.Select(path => path.ToString()) ?? []],
            Pictures = result.GetRequiredValue(pictures),
            ShowsWindow = result.GetValue(window),
            Renderer = result.GetValue(renderer),
            Sheet = result.GetValue(sheet),
            Server = result.GetValue(server),
            Keys = result.GetValue(keys)?.ToString(),
            Listen = result.GetValue(listen),
            Link = result.GetValue(link),
        }));
        return command;
    }

    public static string DefaultDataFolder() => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "milfio");
}
