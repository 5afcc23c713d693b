using System.Diagnostics;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Orvane.Server;

/// <summary>
/// The SQLite database of players, follows and applied batches. Changes between <see cref="Begin"/> and <see cref="Commit"/> are
/// atomic.
/// </summary>
internal sealed class Store : IDisposable
{
    private const string Tables = """
        CREATE TABLE IF NOT EXISTS players (
            id TEXT PRIMARY KEY, code TEXT NOT NULL UNIQUE, data TEXT NOT NULL,
            client_id TEXT UNIQUE, secret BLOB, is_confirmed INTEGER NOT NULL DEFAULT 0,
            migration_code TEXT UNIQUE, password BLOB) STRICT;
        CREATE TABLE IF NOT EXISTS follows (
            follower TEXT NOT NULL, followed TEXT NOT NULL, PRIMARY KEY (follower, followed)) STRICT, WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS followers ON follows (followed);
        CREATE TABLE IF NOT EXISTS batches (
            client_id TEXT NOT NULL, id TEXT NOT NULL, nonce TEXT NOT NULL, at INTEGER NOT NULL, answer TEXT,
            PRIMARY KEY (client_id, id), UNIQUE (client_id, nonce)) STRICT, WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS responses ON batches (at) WHERE answer IS NOT NULL;
        """;

    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private SqliteTransaction? _transaction;

    private Store(string? file)
    {
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file ?? ":memory:",
            Pooling = false,
        }.ToString());
        _connection.Open();
    }

    /// <summary>Opens the database. A damaged file is renamed to ".bad" and replaced by an empty database.</summary>
    /// <param name="file">Path of the database, or null for an in-memory one.</param>
    public static Store Open(string? file)
    {
        if (file is not null)
            PrivateFile.CreateIfMissing(file);
        var store = new Store(file);
        try
        {
            store.Execute("PRAGMA journal_mode = WAL");
            if (store.IsIntact)
            {
                store.Execute(Tables);
                return store;
            }
        }
        catch (SqliteException error) when (error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB)
        {
            // Some damage shows only when the file is read.
        }
        store.Dispose();
        // Move the journal too: it belongs to the damaged file and would corrupt a new one.
        foreach (var part in (string[])["", "-wal", "-shm"])
        {
            if (File.Exists(file + part))
                File.Move(file + part, file + ".bad" + part, overwrite: true);
        }
        return Open(file);
    }

    public void Begin()
    {
        Debug.Assert(_transaction is null);
        _transaction = _connection.BeginTransaction();
    }

    public void Commit() => End(transaction => transaction.Commit());

    public void Rollback() => End(transaction => transaction.Rollback());

    public Account? FindAccount(string clientId) => Read(
        "SELECT id, client_id, secret, is_confirmed FROM players WHERE client_id = $1",
        row => new Account(row.GetString(0), row.GetString(1), row.GetFieldValue<byte[]>(2)) { IsConfirmed = row.GetBoolean(3) },
        clientId).FirstOrDefault();

    /// <summary>Makes this device the only one that can act for the player.</summary>
    public void Bind(Account account) => Execute(
        "UPDATE players SET client_id = $2, secret = $3, is_confirmed = $4 WHERE id = $1",
        account.PlayerId, account.ClientId, account.Secret, account.IsConfirmed);

    public Migration? FindMigration(string code) => FindMigration("migration_code", code);

    public Migration? MigrationOf(string playerId) => FindMigration("id", playerId);

    public void Set(Migration migration) => Execute(
        "UPDATE players SET migration_code = $2, password = $3 WHERE id = $1", migration.PlayerId, migration.Code, migration.Password);

    public Player? Load(string id) => ReadPlayers("SELECT data FROM players WHERE id = $1", id).FirstOrDefault();

    public Player? FindByCode(string code) => ReadPlayers("SELECT data FROM players WHERE code = $1", code).FirstOrDefault();

    public IReadOnlyList<Player> Players() => ReadPlayers("SELECT data FROM players WHERE client_id IS NOT NULL ORDER BY rowid");

    /// <summary>The built-in players, which have no device.</summary>
    public IReadOnlyList<Player> Neighbours() => ReadPlayers("SELECT data FROM players WHERE client_id IS NULL ORDER BY id");

    /// <summary>The enemies that all players together have defeated in one window of an event.</summary>
    public int CountKills(int eventId, long beganAt) => Read(
        "SELECT COALESCE(SUM(json_extract(data, $1 || '.count')), 0) FROM players WHERE json_extract(data, $1 || '.began_at') = $2",
        row => row.GetInt32(0), $"$.kill_counts.\"{eventId}\"", beganAt)[0];

    public void Add(Player player) => Execute(
        "INSERT INTO players (id, code, data) VALUES ($1, $2, $3)", player.User.Id, player.User.Code, ToText(player));

    public void Save(Player player) => Execute("UPDATE players SET data = $2 WHERE id = $1", player.User.Id, ToText(player));

    public void Delete(string playerId)
    {
        Execute("DELETE FROM players WHERE id = $1", playerId);
        Execute("DELETE FROM follows WHERE follower = $1 OR followed = $1", playerId);
    }

    public void Follow(string follower, string followed) => Execute("INSERT OR IGNORE INTO follows VALUES ($1, $2)", follower, followed);

    public void Unfollow(string follower, string followed) =>
        Execute("DELETE FROM follows WHERE follower = $1 AND followed = $2", follower, followed);

    public IReadOnlyList<string> FollowedBy(string player) =>
        Read("SELECT followed FROM follows WHERE follower = $1 ORDER BY followed", row => row.GetString(0), player);

    public IReadOnlyList<string> FollowersOf(string player) =>
        Read("SELECT follower FROM follows WHERE followed = $1 ORDER BY follower", row => row.GetString(0), player);

    /// <summary>The stored response of an applied batch: empty if it has expired, or null if the batch is new.</summary>
    public string? FindResponse(string clientId, string batch) => Read(
        "SELECT answer FROM batches WHERE client_id = $1 AND id = $2",
        row => row.IsDBNull(0) ? "" : row.GetString(0), clientId, batch).FirstOrDefault();

    public bool IsNonceUsed(string clientId, string nonce) =>
        Read("SELECT 1 FROM batches WHERE client_id = $1 AND nonce = $2", _ => true, clientId, nonce).Count > 0;

    public void AddBatch(string clientId, string batch, string nonce, long at, string answer) =>
        Execute("INSERT INTO batches VALUES ($1, $2, $3, $4, $5)", clientId, batch, nonce, at, answer);

    /// <summary>
    /// Deletes a client's responses, which it no longer needs once it sends a new batch, and all responses older than the given
    /// time. The record that their batches were applied is kept.
    /// </summary>
    public void DeleteResponses(string clientId, long before) => Execute(
        "UPDATE batches INDEXED BY responses SET answer = NULL WHERE answer IS NOT NULL AND (client_id = $1 OR at < $2)", clientId, before);

    public void Dispose()
    {
        foreach (var command in _commands.Values)
            command.Dispose();
        _transaction?.Dispose();
        _connection.Dispose();
    }

    private bool IsIntact => Read("PRAGMA quick_check(1)", row => row.GetString(0)) is ["ok"];

    private static string ToText(Player player) => JsonSerializer.Serialize(player, Wire.JsonOptions);

    private Migration? FindMigration(string column, string value) => Read(
        $"SELECT id, migration_code, password FROM players WHERE {column} = $1 AND migration_code IS NOT NULL",
        row => new Migration(row.GetString(0), row.GetString(1), row.IsDBNull(2) ? null : row.GetFieldValue<byte[]>(2)), value)
            .FirstOrDefault();

    private List<Player> ReadPlayers(string sql, params object?[] values) =>
        Read(sql, row => JsonSerializer.Deserialize<Player>(row.GetString(0), Wire.JsonOptions)!, values);

    private List<T> Read<T>(string sql, Func<SqliteDataReader, T> map, params object?[] values)
    {
        using var reader = Command(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(map(reader));
        return rows;
    }

    private void Execute(string sql, params object?[] values) => Command(sql, values).ExecuteNonQuery();

    // Commands are cached, because preparing a statement takes longer than running it.
    private SqliteCommand Command(string sql, object?[] values)
    {
        if (!_commands.TryGetValue(sql, out var command))
        {
            command = _connection.CreateCommand();
#pragma warning disable CA2100 // All SQL is written in this file; outside input is passed as parameters.
            command.CommandText = sql;
#pragma warning restore CA2100
            for (var i = 1; i <= values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
            _commands[sql] = command;
        }
        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        command.Transaction = _transaction;
        return command;
    }

    private void End(Action<SqliteTransaction> finish)
    {
        if (_transaction is null)
            return;
        finish(_transaction);
        _transaction.Dispose();
        _transaction = null;
    }
}
