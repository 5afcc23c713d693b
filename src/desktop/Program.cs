using Orvane.Desktop;
using Orvane.Engine;
using Orvane.Server;

// The window must run on the main thread, so nothing here awaits.
return Options.CreateCommand(Run).Parse(args).Invoke();

static int Run(Options options)
{
    if (options.Sheet is { } sheet)
        return ContactSheet.Write(sheet);

    try
    {
        return Play(options);
    }
    catch (StartupException error)
    {
        Console.Error.WriteLine(error.Message);
        if (options.Tour is null)
            StartupError.Show(error);
        return 1;
    }
}

static int Play(Options options)
{
    var remoteKeys = options.Keys is { } keys ? ServerKeys.Read(keys) : null;
    using var folder = DataFolder.Open(options.Data, options.IsDataTemporary, remoteKeys);
    var links = new LinkQueue();
    if (options.Link is { } link)
        links.Add(link);
    using var connection = Connect(options, folder.ServerPath, remoteKeys, out var hosted);
    using var host = new GameHost(folder)
    {
        Connection = connection,
        HostedServer = hosted,
        Downloads = options.Tour is null && !options.HasResources,
        Device = options.Tour is null ? new DesktopDevice(new Folder(folder.Path), links) : new FakeDevice(),
    };
    if (options.Tour is not { } file)
        return Window.Play(host, tour: null);

    var tour = new Tour(file, options.Pictures, host);
    return options.ShowsWindow ? Window.Play(host, tour) : tour.PlayThrough();
}

static IConnection Connect(Options options, string serverFolder, ServerKeys? remoteKeys, out HostedServer? hosted)
{
    hosted = null;
    if (options.Server is { } remote)
        return new WebConnection(remote, remoteKeys!);
    if (options.Tour is null)
    {
        var local = new LocalServer(serverFolder, options.Listen);
        hosted = new HostedServer(local.WaitUntilRunning);
        return new WebConnection(local);
    }
    var keys = ServerKeys.OpenOrCreate(serverFolder, replaceDamaged: true);
    var stepped = new SteppedServer(new ServerOptions { Keys = keys, Folder = serverFolder, Records = LocalServer.OpenRecords() });
    hosted = new HostedServer(() => stepped.Server);
    return stepped;
}
