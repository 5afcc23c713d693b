using System.Text;
using Orvane.Desktop;
using Orvane.Engine;
using Orvane.Server;

// The output is partly Japanese, which the code pages of most Windows systems lack.
Console.OutputEncoding = Encoding.UTF8;

// The window must run on the main thread, so nothing here awaits.
var command = Options.CreateCommand(Run).Parse(args);
var exitCode = command.Invoke();
// A script with tours must not wait for a message box.
if (command.Errors.Count > 0 && !args.Contains("--tour"))
    StartupError.Show("起動オプションが正しくありません。", string.Join('\n', command.Errors.Select(error => error.Message)));
return exitCode;

static int Run(Options options)
{
    try
    {
        return options.Tours.Length > 0 ? TourRunner.Run(options) : Play(options);
    }
    catch (StartupException error)
    {
        Console.Error.WriteLine(error.Message);
        if (options.Tours.Length == 0)
            StartupError.Show(StartupError.Describe(error.Problem), error.Message);
        return 1;
    }
}

static int Play(Options options)
{
    var remoteKeys = options.Keys is { } keys ? ServerKeys.Read(keys) : null;
    using var folder = DataFolder.Open(options.Data ?? Options.DefaultDataFolder(), remoteKeys);
    var links = new LinkQueue();
    if (options.Link is { } link)
        links.Add(link);
    var local = remoteKeys is null ? new LocalServer(folder.ServerPath, options.Listen) : null;
    using var connection = local is null ? new WebConnection(options.Server!, remoteKeys!) : new WebConnection(local);
    using var host = new GameHost(folder)
    {
        Connection = connection,
        HostedServer = local is null ? null : new HostedServer(local.WaitUntilRunning),
        Downloads = !options.HasResources,
        Device = new DesktopDevice(new Folder(folder.Path), links),
    };
    return Window.Play(host, options.Renderer);
}
