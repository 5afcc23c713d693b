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
        Directory.CreateDirectory(options.Data);
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine($"The game can't keep its data in {options.Data}: {error.Message}");
        return 1;
    }
    using var folder = DataFolder.TryOpen(options.Data, options.IsDataTemporary);
    if (folder is null)
    {
        Console.Error.WriteLine($"Another game is using {options.Data}. Close it, or choose another folder with --data.");
        return 1;
    }

    var links = new LinkQueue();
    if (options.Link is { } link)
        links.Add(link);
    using var connection = Connect(options, Path.Combine(folder.Path, "server"));
    using var host = new GameHost(folder)
    {
        Connection = connection,
        Downloads = options.Tour is null && !options.HasResources,
        Device = options.Tour is null ? new DesktopDevice(new Folder(folder.Path), links) : new FakeDevice(),
    };
    if (options.Tour is not { } file)
        return Window.Play(host, tour: null);

    var tour = new Tour(file, options.Pictures, host);
    return options.ShowsWindow ? Window.Play(host, tour) : tour.PlayThrough();
}

static IConnection Connect(Options options, string serverFolder)
{
    if (options.Server is { } other)
        return new WebConnection(other, options.Keys!);
    if (options.Tour is null)
        return new WebConnection(new LocalServer(serverFolder, options.Listen));
    return new SteppedServer(
        new ServerOptions { Keys = ServerKeys.OpenOrCreate(serverFolder), Folder = serverFolder, Records = LocalServer.OpenRecords() });
}
