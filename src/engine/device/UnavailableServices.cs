namespace Orvane.Engine;

/// <summary>The defaults for services that a host does not provide. Each reports that it is unavailable.</summary>
internal sealed class UnavailableServices
    : IClipboard, IShareService, IIncomingLinks, ILocalNotifications, ILocationService, IRemotePush, IGamesService, ILiveStreaming,
        IAdTracker
{
    public static readonly UnavailableServices Instance = new();

    public bool IsEnabled => false;
    public LocationStatus Status => LocationStatus.Failed;
    public GeoPosition Position => default;
    public GamesIdentity? Player => null;
    public bool IsSupported => false;
    public bool IsPublishing => false;
    public Action? ReadyForPublishing { set { } }

    public string? GetText() => null;
    public bool SetText(string text) => false;
    public void Share(SharedPost post, Action<ShareResult> done) => done(new ShareResult(ShareStatus.NotImplemented));
    public string? Take() => null;
    public void SetEnabled(bool isEnabled) { }
    public void Schedule(LocalNotification notification) { }
    public void Cancel(int id) { }
    public LocalNotification? TakeDue(DateTime now) => null;
    public void Start() { }
    public void Stop() { }

    public void Subscribe(Action<string?> registered, Action received) { }
    public void CreateInstallation(bool isReceivable, Action<string?> done) { }
    public void UpdateInstallation(bool isReceivable) { }

    public void SignIn(Action<bool> done) => done(false);
    public void SignOut() { }
    public void ReportProgress(string achievementId, double percent, Action<bool> done) => done(false);
    public void ShowAchievements() { }

    public bool ShowPortalView(IReadOnlyList<string> featuredContents, Broadcast broadcast) => false;
    public bool ShowPublishView(Broadcast broadcast) => false;
    public void ShowPublishMenu() { }
    public void StartPublishing(Sprite? background) { }
    public void PausePublishing() { }

    public void SendConversion(string name) { }
    public void AddParameter(string key, string value) { }
    public void SendEvent(int number, string userId) { }
}
