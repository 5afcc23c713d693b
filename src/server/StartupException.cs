using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Orvane.Server;

/// <summary>A failure to start that the user can fix. The message is one sentence that names the file or address and the cause.</summary>
/// <param name="subject">The file, folder or address that cannot be used.</param>
public sealed class StartupException(string subject, StartupProblem problem, Exception? cause = null)
    : Exception($"Cannot use {subject}: {Explain(problem, cause)}.", cause)
{
    private const long MinFreeBytes = 1 << 20;
    private const int ReadOnlyFileSystem = 30;

    // ERROR_SHARING_VIOLATION on Windows, EWOULDBLOCK elsewhere.
    private static readonly int Locked = OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11;

    public string Subject => subject;
    public StartupProblem Problem => problem;

    /// <summary>Runs work on a file, folder or address and turns its input/output errors into this exception.</summary>
    public static T Guard<T>(string subject, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException or SqliteException)
        {
            throw new StartupException(subject, Classify(subject, error), error);
        }
    }

    /// <summary>
    /// The same for work that only reads one file. Its errors are not classified, because the classes are about the whole data folder:
    /// a file in use, for example, is no sign of a second game.
    /// </summary>
    public static T GuardRead<T>(string file, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartupException(file, StartupProblem.Other, error);
        }
    }

    private static StartupProblem Classify(string subject, Exception error) => error switch
    {
        { InnerException: AddressInUseException } => StartupProblem.PortInUse,
        SocketException { SocketErrorCode: SocketError.AddressNotAvailable } => StartupProblem.ForeignAddress,
        SocketException => StartupProblem.Other,
        IOException when error.HResult == Locked => StartupProblem.InUse,
        UnauthorizedAccessException or IOException { HResult: ReadOnlyFileSystem } => StartupProblem.NoAccess,
        SqliteException { SqliteErrorCode: raw.SQLITE_READONLY } => StartupProblem.NoAccess,
        _ when IsDiskFull(subject) => StartupProblem.DiskFull,
        _ => StartupProblem.Other,
    };

    /// <summary>Asks the disk, because the error codes for a full one differ by system and operation.</summary>
    private static bool IsDiskFull(string path)
    {
        var folder = Path.GetFullPath(path);
        while (folder is not null && !Directory.Exists(folder))
            folder = Path.GetDirectoryName(folder);
        return folder is not null && !folder.StartsWith(@"\\", StringComparison.Ordinal)
            && new DriveInfo(folder).AvailableFreeSpace < MinFreeBytes;
    }

    private static string? Explain(StartupProblem problem, Exception? cause) => problem switch
    {
        StartupProblem.DiskFull => "the disk is full",
        StartupProblem.NoAccess => "access is denied or the disk is read-only",
        StartupProblem.InUse => "another game or server is using it; close that one, or choose another folder with --data",
        StartupProblem.InvalidKeys => "it does not hold valid keys \"KEY\", \"IV\", \"KEY_SALT\" and \"DEFAULT_SECRET\"; "
            + "copy the file from a backup or another player",
        StartupProblem.PortInUse => "another program is using the port",
        StartupProblem.ForeignAddress => "it is not an address of this machine",
        _ => cause?.Message.TrimEnd('.'),
    };
}
