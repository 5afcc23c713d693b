namespace Orvane.Engine;

/// <summary>The defaults for services that a host does not provide. Each reports that it is unavailable.</summary>
internal sealed class UnavailableServices : IClipboard, IShareService, IIncomingLinks, ILocalNotifications, ILocationService
{
    public static readonly UnavailableServices Instance = new();

    public bool IsEnabled => false;
    public LocationStatus Status => LocationStatus.Failed;
    public GeoPosition Position => default;

    public string? GetText() => null;
    public bool SetText(string text) => false;
    public void Share(SharedPost post, Action<ShareResult> done) => done(new ShareResult(ShareStatus.NotImplemented));
    public string? Take() => null;
    public void Schedule(LocalNotification notification) { }
    public void Cancel(int id) { }
    public LocalNotification? TakeDue(DateTime now) => null;
    public void Start() { }
    public void Stop() { }
}
