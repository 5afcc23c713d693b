using Orvane.Engine;
using Orvane.Users;

namespace Orvane.Desktop;

/// <summary>Steps a game in real time.</summary>
internal sealed class FrameClock(TimeProvider time)
{
    /// <summary>After a longer stall (system sleep, a dragged window) the game resumes where it was; only the date catches up.</summary>
    private const double LongestFrame = 0.25;

    /// <summary>A stall that is long enough for the computer to have slept, in seconds.</summary>
    private const double ShortestSleep = 5;

    private long _lastFrame = time.GetTimestamp();
    private DateTimeOffset _lastDate = time.GetUtcNow();

    public void Step(Game game)
    {
        var (now, date) = (time.GetTimestamp(), time.GetUtcNow());
        var elapsed = time.GetElapsedTime(_lastFrame, now).TotalSeconds;
        // On Linux the timestamps stand still while the computer sleeps.
        var elapsedByDate = (date - _lastDate).TotalSeconds;
        if (elapsedByDate > elapsed + ShortestSleep)
            elapsed = elapsedByDate;
        (_lastFrame, _lastDate) = (now, date);

        if (elapsed > LongestFrame)
        {
            game.Time.Skip(elapsed - LongestFrame);
            game.Time.Date = time.GetLocalNow().DateTime;
        }
        // After a sleep, the player may still be at the lock screen: a battle pauses, as when the window is minimised.
        var wasPaused = game.IsPaused;
        game.IsPaused |= elapsed > ShortestSleep;
        game.Step(Math.Min(elapsed, LongestFrame));
        game.IsPaused = wasPaused;
        if (elapsed > ShortestSleep)
            AskForTime(game);
    }

    /// <summary>The player may have set the device's clock, but the game's dates follow the server's, which every reply carries.</summary>
    private static void AskForTime(Game game)
    {
        using var _ = game.Enter();
        if (AccountData.Instance.IsUsable)
            Net.Instance.AddRequest(new PingRequest()).Request(Net.RequestingLevel.Should);
    }
}
