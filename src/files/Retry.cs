using System.Diagnostics;

namespace Orvane.Files;

/// <summary>
/// Repeats work on files that another program holds open. On Windows, a virus scanner or a backup that reads a new file keeps others from
/// moving or deleting it for a moment.
/// </summary>
public static class Retry
{
    private const int SharingViolation = unchecked((int)0x80070020);
    private const int LockViolation = unchecked((int)0x80070021);

    private static readonly TimeSpan Limit = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan Delay = TimeSpan.FromMilliseconds(10);

    /// <summary>Does the work, and tries again for up to a second while a file is locked.</summary>
    public static T WhileLocked<T>(Func<T> work)
    {
        var start = Stopwatch.GetTimestamp();
        while (true)
        {
            try
            {
                return work();
            }
            catch (Exception error) when (IsLocked(error) && Stopwatch.GetElapsedTime(start) < Limit)
            {
                Thread.Sleep(Delay);
            }
        }
    }

    public static void WhileLocked(Action work) => WhileLocked(() =>
    {
        work();
        return true;
    });

    /// <summary>Windows denies access to replace a file that is open.</summary>
    private static bool IsLocked(Exception error) =>
        OperatingSystem.IsWindows() && (error is UnauthorizedAccessException || error.HResult is SharingViolation or LockViolation);
}
