using System.CommandLine;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>The command-line options of the game.</summary>
internal sealed record Options
{
    public required string Data { get; init; }

    /// <summary>True for a tour without <c>--data</c>: its data folder is deleted when it ends.</summary>
    public bool IsDataTemporary { get; init; }
    public string? Tour { get; init; }
    public required string Pictures { get; init; }
    public bool ShowsWindow { get; init; }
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
        var data = new Option<string>("--data")
        {
            HelpName = "FOLDER",
            Description = "Keep saves and the local server here instead of in the user's application data folder.",
        };
        var resources = new Option<bool>("--resources") { Description = "Use the assets shipped with the program; download nothing." };
        var tour = new Option<FileInfo>("--tour")
        {
            HelpName = "FILE",
            Description = "Play a script against the game, without a window and as fast as possible.",
        }.AcceptExistingOnly();
        var pictures = new Option<string>("--pictures")
        {
            HelpName = "FOLDER",
            Description = "Where a tour writes its pictures.",
            DefaultValueFactory = _ => "pictures",
        };
        var window = new Option<bool>("--window") { Description = "Show the tour in the window." };
        var sheet = new Option<string>("--sheet")
        {
            HelpName = "FILE",
            Description = "Play all tours in tests/tours and put their pictures on one sheet.",
        };
        var server = new AddressOption("--server", "Play on the server at this address instead of a local one. Requires --keys.");
        var keys = new Option<FileInfo>("--keys") { HelpName = "FILE", Description = "The keys.json of that server." }.AcceptExistingOnly();
        var listen = new AddressOption("--listen", "Open the local server to other machines at this address.");
        var link = new Option<string>("--link") { HelpName = "URL", Description = "Pass a link to the game at start-up." };

        var command = new RootCommand("ミルフィオ, a cat-battle game.")
        {
            data, resources, tour, pictures, window, sheet, server, keys, listen, link,
        };
        command.Validators.Add(result =>
        {
            if (result.GetResult(server) is null != result.GetResult(keys) is null)
                result.AddError("--server and --keys must be given together.");
        });
        command.SetAction(result => run(new Options
        {
            Data = result.GetValue(data) ?? DefaultDataFolder(isTour: result.GetValue(tour) is not null),
            IsDataTemporary = result.GetValue(data) is null && result.GetValue(tour) is not null,
            HasResources = result.GetValue(resources),
            Tour = result.GetValue(tour)?.ToString(),
            Pictures = result.GetRequiredValue(pictures),
            ShowsWindow = result.GetValue(window),
            Sheet = result.GetValue(sheet),
            Server = result.GetValue(server),
            Keys = result.GetValue(keys)?.ToString(),
            Listen = result.GetValue(listen),
            Link = result.GetValue(link),
        }));
        return command;
    }

    private static string DefaultDataFolder(bool isTour) => isTour
        ? Directory.CreateTempSubdirectory("milfio-").FullName
        : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "milfio");
}
