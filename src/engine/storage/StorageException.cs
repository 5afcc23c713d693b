using Orvane.Files;

namespace Orvane.Engine;

public enum StorageProblem
{
    Other,
    DiskFull,
    NoAccess,
}

/// <summary>A failed disk operation. The cause is classified because the player can fix a full disk.</summary>
public sealed class StorageException(StorageProblem problem, Exception cause) : IOException(cause.Message, cause)
{
    // ERROR_HANDLE_DISK_FULL and ERROR_DISK_FULL on Windows; ENOSPC and EDQUOT elsewhere.
    private static readonly int[] Full = OperatingSystem.IsWindows()
        ? [unchecked((int)0x80070027), unchecked((int)0x80070070)]
        : OperatingSystem.IsMacOS() ? [28, 69] : [28, 122];

    public StorageProblem Problem { get; } = problem;

    /// <summary>Runs a disk operation, which must be one that can be repeated, and classifies its failure.</summary>
    internal static void Guard(Action work) => Guard(() =>
    {
        work();
        return true;
    });

    internal static T Guard<T>(Func<T> work)
    {
        try
        {
            return Retry.WhileLocked(work);
        }
        catch (UnauthorizedAccessException error)
        {
            throw new StorageException(StorageProblem.NoAccess, error);
        }
        catch (IOException error) when (error is not StorageException)
        {
            throw new StorageException(Full.Contains(error.HResult) ? StorageProblem.DiskFull : StorageProblem.Other, error);
        }
    }
}
