using Microsoft.Data.Sqlite;

namespace Orvane.Server;

/// <summary>The database on disk and its backup. It is the only copy of all progress, so damage is repaired, not discarded.</summary>
/// <param name="warn">Receives a sentence for each repair or failed backup.</param>
internal sealed class DatabaseFile(string path, Action<string> warn)
{
    private readonly string _backup = path + ".backup";

    /// <summary>Whether <see cref="Open"/> found the database damaged or missing.</summary>
    public bool WasRepaired { get; private set; }

    /// <summary>
    /// Opens the database. A damaged one is set aside and replaced by the backup, into which its intact players are copied.
    /// </summary>
    /// <exception cref="StartupException">The disk cannot be read or written.</exception>
    public Store Open() => StartupException.Guard(path, () =>
    {
        var isFirstStart = IsEmpty(path) && !File.Exists(_backup);
        if (!isFirstStart && !Store.IsIntact(path))
            Repair();
        PrivateFile.CreateIfMissing(path);
        var store = Store.Open(path);
        // A database that was created before its folder had been copied completely lacks players whom the backup has.
        if (!isFirstStart && Store.IsIntact(_backup))
            store.AddMissing(_backup);
        return store;
    });

    /// <summary>Replaces the backup with a copy of the open database, if that copy passes the check.</summary>
    public void BackUp(Store store)
    {
        var copy = _backup + ".new";
        try
        {
            File.Delete(copy);
            PrivateFile.CreateIfMissing(copy);
            store.CopyTo(copy);
            if (!Store.IsIntact(copy))
                throw new IOException("The copy is damaged.");
            File.Move(copy, _backup, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            warn($"Cannot update {_backup}: {error.Message}");
        }
    }

    private static bool IsEmpty(string file) => new FileInfo(file) is not { Exists: true, Length: > 0 };

    /// <summary>Builds the replacement first, so that a full disk or a crash leaves everything as it was.</summary>
    private void Repair()
    {
        var replacement = path + ".new";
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
            salvaged = store.Salvage(path);
        }

        if (!hasBackup && File.Exists(_backup))
            PrivateFile.SetAside(_backup);
        // The journals belong to the damaged file and would corrupt its replacement.
        foreach (var journal in new[] { path + "-journal", path + "-wal", path + "-shm" }.Where(File.Exists))
            PrivateFile.SetAside(journal);
        var state = File.Exists(path) ? $"was damaged and is kept as {PrivateFile.SetAside(path)}" : "was missing";
        File.Move(replacement, path);

        WasRepaired = true;
        warn($"{path} {state}. {(hasBackup ? "Restored the backup" : "There is no intact backup")}; players salvaged: {salvaged}.");
    }
}
