using Orvane.Battles;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>One player of a tour: a game with its own data folder, on the tour's server.</summary>
internal sealed class TourPlayer : IDisposable
{
    /// <summary>How long a step waits for a state, in seconds of the game's real clock.</summary>
    public const double Timeout = 30;

    /// <summary>Some animations restart forever, so a screen counts as idle after this long even if something still moves.</summary>
    private const double LongestTransition = 2;

    /// <summary>One transition often starts the next a frame or two after it ends.</summary>
    private const int IdleFrames = 4;

    private readonly DataFolder _folder;
    private readonly int _seed;
    private readonly Lazy<RedrawCheck> _redrawCheck = new(() => new RedrawCheck());

    public TourPlayer(Tour tour, DataFolder folder, int seed)
    {
        Tour = tour;
        _folder = folder;
        _seed = seed;
        Host = new GameHost(folder) { Connection = tour.Connection, Downloads = tour.Downloads, Device = Device };
    }

    public Tour Tour { get; }
    public GameHost Host { get; }
    public FakeDevice Device { get; } = new();
    public Game Game => Host.Game;
    public bool IsStarted => Host.IsStarted;
    public InputDriver Input => new(Game);

    /// <summary>The paths of the requests that the server has applied or refused, with the outcome.</summary>
    public List<(string Path, string Outcome)> Requests { get; } = [];

    /// <summary>True after a <c>run</c> step: the next step then applies to exactly that moment.</summary>
    public bool IsTimed { get; set; }

    /// <summary>In bytes.</summary>
    public long AllocatedInLastFrame { get; private set; }

    /// <summary>True during the last frame of <see cref="Settle"/>, when the screen is at rest.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>The server's record of this player.</summary>
    public Server.Player OnServer =>
        Tour.Server.Players.FirstOrDefault(player => player.User.Id == GameData.Instance.Player.Id)
        ?? throw new TourException("The server does not know this player yet.");

    /// <summary>Whether the game is changing screens, loading or waiting for the server.</summary>
    public bool IsBusy => !Game.Events.IsOn || Net.Instance.IsRequesting || (Asset.IsLoading || IsOverlayShown) && !IsDialogInFront;

    /// <summary>The readable texts, for failure messages.</summary>
    public string ScreenText => string.Join(" | ", new ScreenReader(Game).Texts().Select(text => text.Content));

    private static bool IsOverlayShown => LoadingPopupController.Exists && !LoadingPopupController.IsWaitingTap;

    /// <summary>An error dialog holds up whatever has failed until it is answered.</summary>
    private bool IsDialogInFront =>
        Game.Drawing.HitTest(new(Screen.Width / 2, Screen.Height / 2))?.InParents<Commons.PopupController>()
            is CommonPopupController or MessageDialogController;

    /// <summary>Starts the game, or kills and restarts it.</summary>
    public void Start() => Host.Start(Tour.Date, _seed);

    /// <summary>Runs one frame of the game.</summary>
    public void Step()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Game.Step(Tour.FrameLength);
        AllocatedInLastFrame = GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>Reports graphics that have changed since the last call without being drawn again.</summary>
    public void CheckRedrawing()
    {
        if (_redrawCheck.Value.Run(Game) is { } outdated)
            Tour.Report($"A window without a graphics card would not draw the change at {outdated}");
    }

    /// <summary>Runs a step with this player's game as the current one.</summary>
    public IEnumerable<int> InGame(IEnumerable<int> frames)
    {
        using var step = frames.GetEnumerator();
        while (true)
        {
            using (Game.Enter())
            {
                if (!step.MoveNext())
                    yield break;
            }
            yield return 0;
        }
    }

    /// <summary>Waits for a condition and fails the tour if it does not hold in time.</summary>
    public IEnumerable<int> Until(Func<bool> condition, string failure, double seconds = Timeout)
    {
        for (var end = Game.Time.Real + seconds; !condition();)
        {
            if (Game.Time.Real > end)
                throw new TourException($"{failure} On the screen: {ScreenText}");
            yield return 0;
        }
    }

    public IEnumerable<int> Pause(double seconds)
    {
        for (var end = Game.Time.Real + seconds; Game.Time.Real < end;)
            yield return 0;
    }

    /// <summary>Waits until the game is not busy and its transitions have ended, but no longer than <see cref="Timeout"/>.</summary>
    public IEnumerable<int> Settle()
    {
        var end = Game.Time.Real + Timeout;
        var lastBusy = Game.Time.Real;
        for (var idle = 0; idle < IdleFrames && Game.Time.Real < end && !Game.IsOver; idle++)
        {
            if (IsBusy)
                (idle, lastBusy) = (0, Game.Time.Real);
            else if (Game.Time.Real < lastBusy + LongestTransition && !IsFighting() && Input.IsInTransition())
                idle = 0;
            IsSettled = idle == IdleFrames - 1;
            yield return 0;
        }
        IsSettled = false;
    }

    public void Dispose()
    {
        if (_redrawCheck.IsValueCreated)
            _redrawCheck.Value.Dispose();
        Host.Dispose();
        _folder.Dispose();
    }

    private static bool IsFighting() => Battle.HasInstance && Battle.Instance is { IsPlay: true, IsPause: false };
}
