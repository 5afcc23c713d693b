using System.CommandLine;

namespace Orvane.Server;

/// <summary>The command-line options of the stand-alone server.</summary>
internal sealed record Arguments(string Data, Uri Address, bool IsForDevelopers, bool Logs)
{
    /// <summary>
    /// Builds the command that parses the options and passes them to <paramref name="run"/>, which returns the exit code.
    /// </summary>
    public static RootCommand CreateCommand(Func<Arguments, int> run)
    {
        var data = new PathOption("--data")
        {
            HelpName = "FOLDER",
            Description = "Where players and keys are stored.",
            DefaultValueFactory = _ => "data",
        };
        var port = new Option<ushort>("--port") { HelpName = "N", Description = "Listen on this loopback port instead of a free one." };
        var listen = new AddressOption("--listen", "Accept other machines at this address.");
        var developer = new Option<bool>("--developer") { Description = "Enable the endpoints that grant things for free." };
        var log = new Option<bool>("--log") { Description = "Print a line for each request." };

        var command = new RootCommand("The game, asset and room server of ミルフィオ.") { data, port, listen, developer, log };
        command.SetAction(result => run(new Arguments(
            result.GetRequiredValue(data),
            result.GetValue(listen) ?? new Uri($"http://127.0.0.1:{result.GetValue(port)}"),
            result.GetValue(developer),
            result.GetValue(log))));
        return command;
    }
}
