using Orvane.Desktop;
using Orvane.Engine;

// The window must run on the main thread, so nothing here awaits.
return Options.CreateCommand(Run).Parse(args).Invoke();

static int Run(Options options)
{
    if (options.Tours.Length > 0)
        return TourRunner.Run(options);

    var data = options.Data ?? Options.DefaultDataFolder();
    try
    {
        Directory.CreateDirectory(data);
    }
    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine($"The game can't keep its data in {data}: {error.Message}");
        return 1;
    }
    using var folder = DataFolder.TryOpen(data);
    if (folder is null)
    {
        Console.Error.WriteLine($"Another game is using {data}. Close it, or choose another folder with --data.");
        return 1;
    }

    var links = new LinkQueue();
    if (options.Link is { } link)
        links.Add(link);
    using var connection = options.Server is { } remote
        ? new WebConnection(remote, options.Keys!)
        : new WebConnection(new LocalServer(Path.Combine(folder.Path, "server"), options.Listen));
    using var host = new GameHost(folder)
    {
        Connection = connection,
        Downloads = !options.HasResources,
        Device = new DesktopDevice(new Folder(folder.Path), links),
    };
    return Window.Play(host);
}
