namespace Orvane.Engine;

/// <summary>A device for tests and tours. It records what the game asks of it, and each service can be made to fail.</summary>
public sealed class FakeDevice : IDevice
{
    public List<Uri> OpenedLinks { get; } = [];
    public bool HasBrowser { get; set; } = true;
    public FakeClipboard Clipboard { get; } = new();
    public FakeScreenCapture ScreenCapture { get; } = new();
    public FakeShareService Sharing { get; } = new();
    public LinkQueue IncomingLinks { get; } = new();
    public NotificationSchedule Notifications { get; } = new();
    public FakeLocationService Location { get; } = new();
    public FakeRemotePush RemotePush { get; } = new();
    public FakeGamesService GamesService { get; } = new();
    public FakeLiveStreaming Streaming { get; } = new();
    public FakeAdTracker AdTracker { get; } = new();

    IClipboard IDevice.Clipboard => Clipboard;
    IScreenCapture IDevice.ScreenCapture => ScreenCapture;
    IShareService IDevice.Sharing => Sharing;
    IIncomingLinks IDevice.IncomingLinks => IncomingLinks;
    ILocalNotifications IDevice.Notifications => Notifications;
    ILocationService IDevice.Location => Location;
    IRemotePush IDevice.RemotePush => RemotePush;
    IGamesService IDevice.GamesService => GamesService;
    ILiveStreaming IDevice.Streaming => Streaming;
    IAdTracker IDevice.AdTracker => AdTracker;

    public bool OpenLink(Uri address)
    {
        if (HasBrowser)
            OpenedLinks.Add(address);
        return HasBrowser;
    }
}

public sealed class FakeClipboard : IClipboard
{
    public string? Text { get; set; }
    public bool Fails { get; set; }

    public string? GetText() => Text;

    public bool SetText(string text)
    {
        if (!Fails)
            Text = text;
        return !Fails;
    }
}

/// <summary>Writes real files unless it is set to fail.</summary>
public sealed class FakeScreenCapture : IScreenCapture
{
    public List<string> FileNames { get; } = [];
    public bool Fails { get; set; }

    public void Capture(Game game, string fileName, Action<string?> done)
    {
        FileNames.Add(fileName);
        if (Fails)
            game.Jobs.Run<string?>(() => null, (path, _) => done(path));
        else
            FileScreenCapture.Instance.Capture(game, fileName, done);
    }
}

public sealed class FakeShareService : IShareService
{
    public List<SharedPost> Posts { get; } = [];

    /// <summary>The outcome of every request. The default is the desktop's.</summary>
    public ShareStatus Status { get; set; } = ShareStatus.Copied;

    public void Share(SharedPost post, Action<ShareResult> done)
    {
        Posts.Add(post);
        var savesPicture = Status == ShareStatus.Copied && post.PicturePath.Length > 0;
        done(new ShareResult(Status, savesPicture ? Path.GetFileName(post.PicturePath) : null));
    }
}

public sealed class FakeLocationService : ILocationService
{
    public bool IsEnabled { get; set; } = true;
    public GeoPosition Position { get; set; } = new(35.68f, 139.77f);

    /// <summary>The status while the service is started. <see cref="LocationStatus.Initializing"/> makes a search time out.</summary>
    public LocationStatus StatusWhenStarted { get; set; } = LocationStatus.Running;
    public bool IsStarted { get; private set; }
    public LocationStatus Status => IsStarted ? StatusWhenStarted : LocationStatus.Stopped;

    public void Start() => IsStarted = true;
    public void Stop() => IsStarted = false;
}
