using Orvane.Server;

if (!Arguments.TryRead(args, out var arguments))
    return 2;

using var server = new GameServer(new ServerOptions
{
    Keys = ServerKeys.OpenOrCreate(arguments.Data),
    Folder = arguments.Data,
    Records = Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip")),
    Seed = Environment.TickCount,
    IsForDevelopers = arguments.IsForDevelopers,
    Log = arguments.Logs ? Console.WriteLine : null,
});
using var host = WebHost.Start(server, arguments.Address, Path.Combine(AppContext.BaseDirectory, "assets"));
Console.WriteLine($"Listening on {server.Address}, keys in {Path.Combine(arguments.Data, "keys.json")}. Ctrl+C ends it.");
host.WaitForEnd();
return 0;
