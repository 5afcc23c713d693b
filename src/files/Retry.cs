using System.Diagnostics;

namespace Orvane.Files;

/// <summary>
/// Repeats work on files that another program holds open. On Windows, a virus scanner or a backup that reads a new file keeps others from
/// moving or deleting it for a moment.
/// </summary>
public static class Retry
{
    // Windows denies access to replace a file that is open.
    private const int AccessDenied = unchecked((int)0x80070005);
    private const int SharingViolation = unchecked((int)0x80070020);
    private const int LockViolation = unchecked((int)0x80070021);

    private static readonly TimeSpan Delay = TimeSpan.FromMilliseconds(10);

    /// <summary>Does the work, and tries again for up to this many seconds while a file is locked.</summary>
    public static T WhileLocked<T>(Func<T> work, int seconds = 1)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return work();
            }
            catch (Exception error) when (IsLocked(error) && Stopwatch.GetElapsedTime(start).TotalSeconds < seconds)
            {
                Thread.Sleep(Delay);
            }
        }
    }

    public static void WhileLocked(Action work, int seconds = 1) => WhileLocked(
        () =>
        {
            work();
            return true;
        },
        seconds);

    private static bool IsLocked(Exception error) =>
        OperatingSystem.IsWindows() && error.HResult is AccessDenied or SharingViolation or LockViolation;
}
