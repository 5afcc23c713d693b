using Microsoft.Data.Sqlite;

namespace Orvane.Server;

/// <summary>The database on disk and its backup. It is the only copy of all progress, so damage is repaired, not discarded.</summary>
/// <param name="folder">The server's data folder.</param>
/// <param name="warn">Receives a sentence for each repair or failed backup.</param>
internal sealed class DatabaseFile(string folder, Action<string> warn)
{
    private readonly string _path = PathIn(folder);
    private readonly string _backup = BackupIn(folder);
    private bool _hasBeenOpened;

    /// <summary>Whether the database was found damaged or missing.</summary>
    public bool WasRepaired { get; private set; }

    /// <summary>Whether the folder holds a database or its backup.</summary>
    public static bool Exists(string folder) => File.Exists(PathIn(folder)) || File.Exists(BackupIn(folder));

    /// <summary>
    /// The server's keys in the backup or else in its database, or null if neither holds any. Reading a database that has not been
    /// checked can damage it, if it lies beside the journal of another copy.
    /// </summary>
    public static string? FindKeys(string folder) => Store.FindKeys(BackupIn(folder)) ?? Store.FindKeys(PathIn(folder));

    /// <summary>
    /// Opens the database. A damaged one is set aside and replaced by the backup, into which its intact players are copied.
    /// </summary>
    /// <exception cref="StartupException">The disk cannot be read or written.</exception>
    public Store Open() => StartupException.Guard(_path, () =>
    {
        var isNew = IsEmpty(_path) && !File.Exists(_backup);
        // The disk may have been removed. A new database would keep the players from their progress once it is back.
        if (isNew && _hasBeenOpened)
            throw new FileNotFoundException("The file has disappeared.");
        if (!isNew && !IsIntact())
            Repair();
        PrivateFile.CreateIfMissing(_path);
        var store = Store.Open(_path);
        _hasBeenOpened = true;
        return store;
    });

    /// <summary>Replaces the backup with a copy of the open database, if that copy passes the check.</summary>
    public void BackUp(Store store)
    {
        var copy = _backup + ".new";
        try
        {
            var id = Guid.NewGuid().ToString("N");
            var isLost = !TryNote(id, store);
            if (!isLost)
                KeepProgressOfBackup(store);
            CopyTo(copy, store);
            if (isLost)
            {
                using var copied = Store.Open(copy);
                KeepProgressOfBackup(copied);
                copied.AddBackup(id);
            }
            if (!Store.IsIntact(copy))
                throw new IOException("The copy is damaged.");
            PrivateFile.Move(copy, _backup, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            warn($"Cannot update {_backup}: {error.Message}");
        }
    }

    private static string PathIn(string folder) => Path.Combine(folder, "players.db");

    private static string BackupIn(string folder) => PathIn(folder) + ".backup";

    /// <summary>
    /// Notes the next backup, which inherits the note. Returns false if the file was replaced while it was open: then the open database can
    /// be read but not changed, and the new file does not know of the backup and so gets its progress.
    /// </summary>
    private static bool TryNote(string backup, Store store)
    {
        try
        {
            store.AddBackup(backup);
            return true;
        }
        catch (SqliteException)
        {
            return false;
        }
    }

    private static string[] JournalsOf(string file) => [file + "-journal", file + "-wal", file + "-shm"];

    /// <summary>Deletes a database together with its journals, which would corrupt the next one of that name.</summary>
    private static void Delete(string file)
    {
        PrivateFile.Delete(file);
        Array.ForEach(JournalsOf(file), PrivateFile.Delete);
    }

    private static void CopyTo(string file, Store store)
    {
        Delete(file);
        PrivateFile.CreateIfMissing(file);
        store.CopyTo(file);
    }

    /// <summary>Reads the format version in the header. Only databases of early versions have such a log.</summary>
    private static bool HasWriteAheadLog(string file)
    {
        using var stream = File.OpenRead(file);
        stream.Position = 18;
        return stream.ReadByte() == 2;
    }

    private static bool IsEmpty(string file) => new FileInfo(file) is not { Exists: true, Length: > 0 };

    /// <summary>
    /// Checks the database. SQLite applies a journal to any file beside which it lies, so one that a synchronised folder brought from
    /// another copy would destroy the progress. The database is then used without it.
    /// </summary>
    private bool IsIntact()
    {
        if (File.Exists(_path) && JournalsOf(_path).Any(File.Exists))
        {
            var alone = _path + ".new";
            Delete(alone);
            File.Copy(_path, alone);
            var isForeign = File.Exists(_path + "-wal") && !HasWriteAheadLog(alone);
            if (isForeign)
            {
                // A rollback journal beside it can be the database's own, left by a crash.
                PrivateFile.Delete(_path + "-wal");
                PrivateFile.Delete(_path + "-shm");
            }
            if (!Store.IsIntact(_path) && Store.IsIntact(alone))
            {
                isForeign = true;
                Array.ForEach(JournalsOf(_path), PrivateFile.Delete);
                PrivateFile.Move(alone, _path, overwrite: true);
            }
            if (isForeign)
                warn($"{_path} lay beside the journal of another database, which was ignored.");
            Delete(alone);
        }
        return Store.IsIntact(_path);
    }

    /// <summary>
    /// A folder that is copied or synchronised can bring an older database next to a newer backup. Such a database does not know of
    /// that backup, and gets the progress that it lacks.
    /// </summary>
    private void KeepProgressOfBackup(Store store)
    {
        if (!File.Exists(_backup) || Store.FindBackupId(_backup) is { } id && store.HasBackup(id) || !Store.IsIntact(_backup))
            return;
        var before = _path + ".new";
        CopyTo(before, store);
        var players = store.CopyProgress(_backup);
        if (players == 0)
            PrivateFile.Delete(before);
        else
            warn($"{_path} was older than its backup and is kept as {PrivateFile.SetAside(before, _path + ".old")}. Players restored: {players}.");
    }

    /// <summary>Builds the replacement first, so that a full disk or a crash leaves everything as it was.</summary>
    private void Repair()
    {
        var replacement = _path + ".new";
        Delete(replacement);
        var hasBackup = Store.IsIntact(_backup);
        if (hasBackup)
            File.Copy(_backup, replacement);
        PrivateFile.CreateIfMissing(replacement);
        int salvaged;
        using (var store = Store.Open(replacement))
        {
            if (!hasBackup)
                store.Salvage(_backup);
            salvaged = store.Salvage(_path);
        }

        if (!hasBackup && File.Exists(_backup))
            PrivateFile.SetAside(_backup);
        // The journals belong to the damaged file and would corrupt its replacement.
        foreach (var journal in JournalsOf(_path).Where(File.Exists))
            PrivateFile.SetAside(journal);
        var state = File.Exists(_path) ? $"was damaged and is kept as {PrivateFile.SetAside(_path)}" : "was missing";
        PrivateFile.Move(replacement, _path);

        WasRepaired = true;
        warn($"{_path} {state}. {(hasBackup ? "Restored the backup" : "There is no intact backup")}; players salvaged: {salvaged}.");
    }
}
