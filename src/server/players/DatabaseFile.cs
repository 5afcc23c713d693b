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

    /// <summary>The server's keys in its database or else in the backup, or null if neither holds any.</summary>
    public static string? FindKeys(string folder) => Store.FindKeys(PathIn(folder)) ?? Store.FindKeys(BackupIn(folder));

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
        if (!isNew && !Store.IsIntact(_path))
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
            KeepProgressOfBackup(store);
            var id = Guid.NewGuid().ToString("N");
            CopyTo(copy, store);
            using (var copied = Store.Open(copy))
                copied.AddBackup(id);
            if (!Store.IsIntact(copy))
                throw new IOException("The copy is damaged.");
            File.Move(copy, _backup, overwrite: true);
            TryNote(id, store);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            warn($"Cannot update {_backup}: {error.Message}");
        }
    }

    private static string PathIn(string folder) => Path.Combine(folder, "players.db");

    private static string BackupIn(string folder) => PathIn(folder) + ".backup";

    private static void TryNote(string backup, Store store)
    {
        try
        {
            store.AddBackup(backup);
        }
        catch (SqliteException)
        {
            // The file was replaced while it was open. The new one does not know of the backup, and so gets its progress.
        }
    }

    private static void CopyTo(string file, Store store)
    {
        File.Delete(file);
        PrivateFile.CreateIfMissing(file);
        store.CopyTo(file);
    }

    private static bool IsEmpty(string file) => new FileInfo(file) is not { Exists: true, Length: > 0 };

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
            File.Delete(before);
        else
            warn($"{_path} was older than its backup and is kept as {PrivateFile.SetAside(before, _path + ".old")}. Players restored: {players}.");
    }

    /// <summary>Builds the replacement first, so that a full disk or a crash leaves everything as it was.</summary>
    private void Repair()
    {
        var replacement = _path + ".new";
        File.Delete(replacement);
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
        foreach (var journal in new[] { _path + "-journal", _path + "-wal", _path + "-shm" }.Where(File.Exists))
            PrivateFile.SetAside(journal);
        var state = File.Exists(_path) ? $"was damaged and is kept as {PrivateFile.SetAside(_path)}" : "was missing";
        File.Move(replacement, _path);

        WasRepaired = true;
        warn($"{_path} {state}. {(hasBackup ? "Restored the backup" : "There is no intact backup")}; players salvaged: {salvaged}.");
    }
}
