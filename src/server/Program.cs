using System.Runtime.InteropServices;
using System.Text;
using Orvane.Server;

// The output is partly Japanese, which the code pages of most Windows systems lack.
Console.OutputEncoding = Encoding.UTF8;
return Arguments.CreateCommand(Run).Parse(args).Invoke();

static int Run(Arguments arguments)
{
    try
    {
        return Serve(arguments);
    }
    catch (StartupException error)
    {
        Console.Error.WriteLine(error.Message);
        return 1;
    }
}

static int Serve(Arguments arguments)
{
    var assets = Path.Combine(AppContext.BaseDirectory, "assets");
    using var server = new GameServer(new ServerOptions
    {
        Keys = ServerKeys.OpenOrCreate(arguments.Data),
        Folder = arguments.Data,
        Records = Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")).Load(),
        AssetVersion = new AssetFolder(assets).Version,
        Seed = Environment.TickCount,
        IsForDevelopers = arguments.IsForDevelopers,
        Log = arguments.Logs ? Console.WriteLine : null,
    });
    using var host = WebHost.Start(server, arguments.Address, assets);
    // The number of players shows whether this is the right folder.
    var keys = Path.GetFullPath(ServerKeys.PathIn(arguments.Data));
    Console.WriteLine($"Listening on {server.Address}. Players: {server.Players.Count}, keys: {keys}. Press Ctrl+C to stop.");

    using var end = new ManualResetEventSlim();
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    end.Wait();
    return 0;

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        end.Set();
    }
}
