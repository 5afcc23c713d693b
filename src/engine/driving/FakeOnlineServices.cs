namespace Orvane.Engine;

/// <summary>A backend that accepts one installation and refuses to create it a second time.</summary>
public sealed class FakeRemotePush : IRemotePush
{
    /// <summary>Null until the installation is created.</summary>
    public bool? IsReceivable { get; private set; }
    public int SubscriptionCount { get; private set; }

    public void Subscribe(Action<string?> registered, Action received) => SubscriptionCount++;

    public void CreateInstallation(bool isReceivable, Action<string?> done)
    {
        var exists = IsReceivable is not null;
        IsReceivable ??= isReceivable;
        done(exists ? "E409001" : null);
    }

    public void UpdateInstallation(bool isReceivable) => IsReceivable = isReceivable;
}

/// <summary>Refuses to sign in, as the desktop does, until <see cref="Account"/> is set.</summary>
public sealed class FakeGamesService : IGamesService
{
    private const string TokenPrefix = "token:";

    /// <summary>The id under which a sign-in succeeds.</summary>
    public string? Account { get; set; }

    /// <summary>Leaves sign-ins unanswered.</summary>
    public bool Hangs { get; set; }
    public GamesIdentity? Player { get; set; }
    public Dictionary<string, double> Progress { get; } = [];
    public int AchievementViewCount { get; private set; }

    /// <summary>The server's side of the service: returns the id that a token proves, or null.</summary>
    public static string? Verify(string token) =>
        token.StartsWith(TokenPrefix, StringComparison.Ordinal) ? token[TokenPrefix.Length..] : null;

    public void SignIn(Action<bool> done)
    {
        if (Hangs)
            return;
        Player = Account is null ? null : new GamesIdentity(Account, TokenPrefix + Account);
        done(Player is not null);
    }

    public void SignOut() => Player = null;

    public void ReportProgress(string achievementId, double percent, Action<bool> done)
    {
        Progress[achievementId] = percent;
        done(true);
    }

    public void ShowAchievements() => AchievementViewCount++;
}

/// <summary>Unsupported, as on the desktop, until <see cref="IsSupported"/> is set. Opening a view then sets up a broadcast.</summary>
public sealed class FakeLiveStreaming : ILiveStreaming
{
    public bool IsSupported { get; set; }
    public bool ViewsFail { get; set; }
    public bool IsPublishing { get; set; }
    public int MenuCount { get; private set; }
    public Action? ReadyForPublishing { private get; set; }

    public bool ShowPortalView(IReadOnlyList<string> featuredContents, Broadcast broadcast) => ShowPublishView(broadcast);

    public bool ShowPublishView(Broadcast broadcast)
    {
        if (!ViewsFail)
            ReadyForPublishing?.Invoke();
        return !ViewsFail;
    }

    public void ShowPublishMenu() => MenuCount++;
    public void StartPublishing(Sprite? background) => IsPublishing = true;
    public void PausePublishing() => IsPublishing = false;
}

public sealed class FakeAdTracker : IAdTracker
{
    /// <summary>One line per call, such as "default", "rank=12" or "8888 USER".</summary>
    public List<string> Calls { get; } = [];

    public void SendConversion(string name) => Calls.Add(name);
    public void AddParameter(string key, string value) => Calls.Add($"{key}={value}");
    public void SendEvent(int number, string userId) => Calls.Add($"{number} {userId}");
}
