using System.Diagnostics;
using Orvane.Bench;

// Measures the real window from a first start: the time to the first picture, and the processor time while the title is left alone.
// The reference is the same window with an empty scene. Each is measured in a new process. See docs/benchmarks.md.
const string game = "the title";
const string empty = "an empty scene";

if (args is not [var subject])
{
    Console.WriteLine($"{"",-16}{"first picture",15}{"idle",18}{"unattended",18}{"minimised",18}");
    foreach (var name in new[] { game, empty })
    {
        using var child = Process.Start(Environment.ProcessPath!, [name]);
        child.WaitForExit();
        if (child.ExitCode != 0)
            return child.ExitCode;
    }
    Console.WriteLine("Per cent of one core, for the whole process; in brackets, the part that the game's own frames take.");
    return 0;
}

var data = Directory.CreateTempSubdirectory("milfio-");
try
{
    using var folder = DataFolder.Open(data.FullName, null);
    using var connection = subject == game ? new WebConnection(new LocalServer(folder.ServerPath, listen: null)) : null;
    using var host = new MeasuredHost(folder, subject, isEmpty: subject == empty) { Connection = connection, Downloads = true };
    return Window.Play(host);
}
finally
{
    data.Delete(recursive: true);
}
