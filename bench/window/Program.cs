using System.Diagnostics;
using Orvane.Bench;
using Orvane.Server;

// Measures the real window: the time to the first picture, and the processor time while a screen is left alone. The reference is the
// same window with an empty scene. Each is measured in a new process. See docs/benchmarks.md.
if (args is not [var name, ..])
{
    Console.WriteLine($"{"",-10}{"first picture",15}{"idle",18}{"unattended",18}{"minimised",18}{"frames/s",12}");
    foreach (var next in Enum.GetNames<Subject>())
    {
        using var child = Process.Start(Environment.ProcessPath!, [next]);
        child.WaitForExit();
        if (child.ExitCode != 0)
            return child.ExitCode;
    }
    Console.WriteLine("Per cent of one core, for the whole process; in brackets, the part that the game's own frames take.");
    return 0;
}

var subject = Enum.Parse<Subject>(name);
var data = Directory.CreateTempSubdirectory("milfio-");
try
{
    using var folder = DataFolder.Open(data.FullName, null);
    // The title is measured from a first start. The other screens need a player who has got that far.
    using IConnection? connection = subject switch
    {
        Subject.Empty => null,
        Subject.Title => new WebConnection(new LocalServer(folder.ServerPath, listen: null)),
        _ => new SteppedServer(new ServerOptions { Keys = ServerKeys.Create(), Records = LocalServer.OpenRecords() }),
    };
    using var host = new MeasuredHost(folder, subject) { Connection = connection, Downloads = connection is WebConnection };
    if (connection is SteppedServer)
        host.Prepare([File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "players", "late.json"))], date: null);
    return Window.Play(host);
}
finally
{
    data.Delete(recursive: true);
}
