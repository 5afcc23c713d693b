using System.Diagnostics;
using System.Security.Cryptography;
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
        CREATE INDEX IF NOT EXISTS latest ON batches (client_id) WHERE answer IS NOT NULL;
        CREATE INDEX IF NOT EXISTS stored ON batches (at) WHERE answer <> '';
        CREATE INDEX IF NOT EXISTS superseded ON batches (at) WHERE answer IS NULL;
        DROP INDEX IF EXISTS responses;
        CREATE TABLE IF NOT EXISTS old_batches (hash BLOB PRIMARY KEY, at INTEGER NOT NULL) STRICT, WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS owner (id INTEGER PRIMARY KEY CHECK (id = 1), client_id TEXT NOT NULL) STRICT;
        CREATE TABLE IF NOT EXISTS moved (client_id TEXT PRIMARY KEY) STRICT, WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS keys (id INTEGER PRIMARY KEY CHECK (id = 1), data TEXT NOT NULL) STRICT;
        CREATE TABLE IF NOT EXISTS backups (number INTEGER PRIMARY KEY, id TEXT NOT NULL UNIQUE) STRICT;
        CREATE TRIGGER IF NOT EXISTS forget_follows AFTER DELETE ON players
        BEGIN DELETE FROM follows WHERE follower = old.id OR followed = old.id; END;
        """;

    // SQLite does not notice a changed byte inside a value. The trigger keeps a deliberate edit from looking like damage.
    private const string Checksums = """
        ALTER TABLE players ADD COLUMN checksum BLOB;
        CREATE TRIGGER clear_checksum AFTER UPDATE OF data, secret ON players
        WHEN new.checksum IS old.checksum AND (new.data IS NOT old.data OR new.secret IS NOT old.secret)
        BEGIN UPDATE players SET checksum = NULL WHERE id = new.id; END;
        """;

    private const string Invitations = "ALTER TABLE follows ADD COLUMN is_invited INTEGER NOT NULL DEFAULT 0";

    private const string PlayerColumns = "id, code, data, client_id, secret, is_confirmed, migration_code, password";

    // Fails if a table or column has a damaged name.
    private const string AllColumns =
        "SELECT f.follower, f.followed, b.client_id, b.id, b.nonce, b.at, b.answer FROM follows f, batches b LIMIT 0";

    private const string HashOfBatch = "substr(digest(CAST(client_id || ' ' || id AS BLOB), NULL), 1, 8)";

    private const string SupersededBatches =
        "FROM batches INDEXED BY superseded WHERE answer IS NULL AND at < $1 ORDER BY at, client_id, id LIMIT 100";

    /// <summary>How many backups a database remembers, which is enough for some days without a pause.</summary>
    private const int RememberedBackups = 1000;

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
        _connection.CreateFunction<byte[], byte[]?, byte[]>("digest", Digest, isDeterministic: true);
    }

    private bool HasChecksums => HasColumn("players", "checksum");

    /// <summary>Opens the database and creates what it lacks. <see cref="DatabaseFile"/> checks the file first.</summary>
    /// <param name="file">Path of the database, or null for an in-memory one.</param>
    public static Store Open(string? file)
    {
        var store = new Store(file);
        try
        {
            // A write-ahead log would hold committed progress in a second file, whose loss cannot be detected.
            store.Execute("PRAGMA journal_mode = DELETE");
            store.Begin();
            store.Execute(Tables);
            if (!store.HasChecksums)
                store.Execute(Checksums);
            if (!store.HasColumn("follows", "is_invited"))
                store.Execute(Invitations);
            store.Commit();
            return store;
        }
        catch
        {
            store.Dispose();
            throw;
        }
    }

    /// <summary>Whether the file is a database whose structure and players are all undamaged.</summary>
    public static bool IsIntact(string file)
    {
        if (!File.Exists(file))
            return false;
        try
        {
            using var store = new Store(file);
            store.Execute(AllColumns);
            return store.Read("PRAGMA integrity_check(1)", row => row.GetString(0)) is ["ok"]
                && store.PlayerRows().All(row => row is not null);
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            return false;
        }
    }

    /// <summary>The id that the file got as a backup, or null if it has none or cannot be read.</summary>
    public static string? FindBackupId(string file) => FindText(file, "SELECT id FROM backups ORDER BY number DESC LIMIT 1");

    /// <summary>The server's keys in a database, or null if it has none or cannot be read.</summary>
    public static string? FindKeys(string file) => FindText(file, "SELECT data FROM keys");

    /// <summary>Whether the file was damaged, replaced or removed while it was open. An open connection never finds it again.</summary>
    public static bool IsLost(Exception error) => error is SqliteException
    {
        SqliteErrorCode: raw.SQLITE_READONLY or raw.SQLITE_IOERR or raw.SQLITE_CANTOPEN or raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB,
    };

    /// <summary>Copies the undamaged players of a damaged database into this one and returns how many have a device.</summary>
    public int Salvage(string file)
    {
        if (!File.Exists(file))
            return 0;
        var count = 0;
        try
        {
            using var damaged = new Store(file);
            // Lets SQLite read a file that is shorter than its header says.
            damaged.Execute("PRAGMA writable_schema = ON");
            foreach (var row in damaged.PlayerRows().OfType<object[]>())
            {
                Execute($"INSERT OR REPLACE INTO players ({PlayerColumns}) VALUES ($1, $2, $3, $4, $5, $6, $7, $8)", row);
                count += row[3] is DBNull ? 0 : 1;
            }
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            // The remaining rows are out of reach.
        }
        return count;
    }

    /// <summary>
    /// Copies the players with a device who are missing here, or have less progress, from an intact database, together with their follows
    /// and batches. Their clients will synchronise.
    /// </summary>
    /// <returns>How many players were copied.</returns>
    public int CopyProgress(string file)
    {
        // Creates what an older database lacks.
        Open(file).Dispose();
        Execute("ATTACH $1 AS other", file);
        try
        {
            Begin();
            Execute(
                $"""
                CREATE TEMP TABLE ahead AS SELECT id, client_id FROM other.players theirs
                WHERE client_id IS NOT NULL AND NOT EXISTS (
                    SELECT 1 FROM main.players ours
                    WHERE (ours.id = theirs.id OR ours.code = theirs.code OR ours.client_id = theirs.client_id)
                        AND ({ProgressOf("ours")}) >= ({ProgressOf("theirs")}))
                """);
            var count = Read("SELECT COUNT(*) FROM ahead", row => row.GetInt32(0))[0];
            Execute(
                $"""
                INSERT OR REPLACE INTO main.players ({PlayerColumns})
                SELECT id, code, json_set(data, '$.is_out_of_step', json('true')), client_id, secret, is_confirmed, migration_code, password
                FROM other.players WHERE id IN (SELECT id FROM ahead) ORDER BY rowid
                """);
            Execute(
                """
                INSERT OR IGNORE INTO main.follows (follower, followed, is_invited) SELECT follower, followed, is_invited FROM other.follows
                WHERE follower IN (SELECT id FROM ahead) OR followed IN (SELECT id FROM ahead)
                """);
            Execute("INSERT OR IGNORE INTO main.batches SELECT * FROM other.batches WHERE client_id IN (SELECT client_id FROM ahead)");
            Execute("INSERT OR IGNORE INTO main.old_batches SELECT * FROM other.old_batches");
            Execute("INSERT OR IGNORE INTO main.moved SELECT * FROM other.moved");
            Execute("DROP TABLE ahead");
            Commit();
            return count;
        }
        finally
        {
            Rollback();
            Execute("DETACH other");
        }
    }

    /// <summary>Writes a compact copy into an empty file.</summary>
    public void CopyTo(string file) => Execute("VACUUM INTO $1", file);

    /// <summary>Notes that the database has been backed up. Its copies inherit the note.</summary>
    public void AddBackup(string id)
    {
        Execute("INSERT INTO backups (id) VALUES ($1)", id);
        Execute("DELETE FROM backups WHERE number <= (SELECT MAX(number) FROM backups) - $1", RememberedBackups);
    }

    public bool HasBackup(string id) => Read("SELECT 1 FROM backups WHERE id = $1", _ => true, id).Count > 0;

    public void SetKeys(string keys) =>
        Execute("INSERT INTO keys VALUES (1, $1) ON CONFLICT DO UPDATE SET data = $1 WHERE data <> $1", keys);

    public void Begin()
    {
        Debug.Assert(_transaction is null);
        _transaction = _connection.BeginTransaction();
    }

    public void Commit() => End(transaction => transaction.Commit());

    public void Rollback() => End(transaction => transaction.Rollback());

    public Account? FindAccount(string clientId) => Read(
        "SELECT id, client_id, secret, is_confirmed, code FROM players WHERE client_id = $1",
        row => new Account(row.GetString(0), row.GetString(1), row.GetFieldValue<byte[]>(2))
        {
            IsConfirmed = row.GetBoolean(3),
            PlayerCode = row.GetString(4),
        },
        clientId).FirstOrDefault();

    /// <summary>Makes this device the only one that can act for the player, and remembers the one before it.</summary>
    public void Bind(Account account)
    {
        Execute(
            "INSERT OR IGNORE INTO moved SELECT client_id FROM players WHERE id = $1 AND client_id <> $2",
            account.PlayerId, account.ClientId);
        Execute(
            "UPDATE players SET client_id = $2, secret = $3, is_confirmed = $4 WHERE id = $1",
            account.PlayerId, account.ClientId, account.Secret, account.IsConfirmed);
    }

    /// <summary>Whether a player was bound to this device and then to another one.</summary>
    public bool HasMoved(string clientId) => Read("SELECT 1 FROM moved WHERE client_id = $1", _ => true, clientId).Count > 0;

    /// <summary>The device of the game that hosts this server. Older databases do not record it, but often have only one device.</summary>
    public string? FindOwner() => Read("SELECT client_id FROM owner", row => row.GetString(0)).FirstOrDefault()
        ?? (Read("SELECT client_id FROM players WHERE client_id IS NOT NULL", row => row.GetString(0)) is [var only] ? only : null);

    public void SetOwner(string clientId) =>
        Execute("INSERT INTO owner VALUES (1, $1) ON CONFLICT DO UPDATE SET client_id = $1 WHERE client_id <> $1", clientId);

    public Migration? FindMigration(string code) => FindMigration("migration_code", code);

    public Migration? MigrationOf(string playerId) => FindMigration("id", playerId);

    public void Set(Migration migration) => Execute(
        "UPDATE players SET migration_code = $2, password = $3 WHERE id = $1", migration.PlayerId, migration.Code, migration.Password);

    public Player? Load(string id) => ReadPlayers("SELECT data FROM players WHERE id = $1", id).FirstOrDefault();

    public Player? FindByCode(string code) => ReadPlayers("SELECT data FROM players WHERE code = $1", code).FirstOrDefault();

    public Player? FindByPlatformId(string id) =>
        ReadPlayers("SELECT data FROM players WHERE json_extract(data, '$.platform_user_id') = $1", id).FirstOrDefault();

    public IReadOnlyList<Player> Players() => ReadPlayers("SELECT data FROM players WHERE client_id IS NOT NULL ORDER BY rowid");

    /// <summary>The built-in players, which have no device.</summary>
    public IReadOnlyList<Player> Neighbours() => ReadPlayers("SELECT data FROM players WHERE client_id IS NULL ORDER BY id");

    /// <summary>The enemies that all players together have defeated in one window of an event.</summary>
    public int CountKills(int eventId, long beganAt) => Read(
        "SELECT COALESCE(SUM(json_extract(data, $1 || '.count')), 0) FROM players "
            + "WHERE ABS(json_extract(data, $1 || '.began_at') - $2) <= $3",
        row => row.GetInt32(0), $"$.kill_counts.\"{eventId}\"", beganAt, (long)Period.ZoneSpread.TotalSeconds)[0];

    public void Add(Player player) => Execute(
        "INSERT INTO players (id, code, data) VALUES ($1, $2, $3)", player.User.Id, player.User.Code, ToText(player));

    public void Save(Player player) => Execute(
        "UPDATE players SET data = $2, checksum = digest(CAST($2 AS BLOB), secret) WHERE id = $1", player.User.Id, ToText(player));

    public void Delete(string playerId) => Execute("DELETE FROM players WHERE id = $1", playerId);

    /// <param name="isInvited">Whether the followed player accepted an invitation, so that the follower has not chosen the follow.</param>
    public void Follow(string follower, string followed, bool isInvited = false) =>
        Execute("INSERT OR IGNORE INTO follows VALUES ($1, $2, $3)", follower, followed, isInvited);

    /// <summary>Ends a follow, and with it the opposite one if that exists only because of an invitation.</summary>
    public void Unfollow(string follower, string followed) => Execute(
        "DELETE FROM follows WHERE follower = $1 AND followed = $2 OR follower = $2 AND followed = $1 AND is_invited", follower, followed);

    public IReadOnlyList<string> FollowedBy(string player) =>
        Read("SELECT followed FROM follows WHERE follower = $1 ORDER BY followed", row => row.GetString(0), player);

    /// <summary>The followed players without those who only accepted the player's invitation.</summary>
    public IReadOnlyList<string> ChosenBy(string player) =>
        Read("SELECT followed FROM follows WHERE follower = $1 AND NOT is_invited", row => row.GetString(0), player);

    public IReadOnlyList<string> FollowersOf(string player) =>
        Read("SELECT follower FROM follows WHERE followed = $1 ORDER BY follower", row => row.GetString(0), player);

    /// <summary>The stored response of an applied batch: empty if it has expired, or null if the batch is new.</summary>
    public string? FindResponse(string clientId, string batch) => Read(
        $"""
        SELECT answer FROM batches WHERE client_id = $1 AND id = $2
        UNION ALL SELECT NULL FROM (SELECT $1 AS client_id, $2 AS id) WHERE {HashOfBatch} IN (SELECT hash FROM old_batches)
        """,
        row => row.IsDBNull(0) ? "" : row.GetString(0), clientId, batch).FirstOrDefault();

    public bool IsNonceUsed(string clientId, string nonce) =>
        Read("SELECT 1 FROM batches WHERE client_id = $1 AND nonce = $2", _ => true, clientId, nonce).Count > 0;

    public void AddBatch(string clientId, string batch, string nonce, long at, string answer) =>
        Execute("INSERT INTO batches VALUES ($1, $2, $3, $4, $5)", clientId, batch, nonce, at, answer);

    /// <summary>
    /// Forgets the responses that no client can ask for again. A client that sends a new batch no longer needs its last response. Older
    /// than the given time, responses are emptied, and of all batches except the last of each player's device only a hash remains.
    /// </summary>
    public void ForgetBatches(string clientId, long before)
    {
        Execute("UPDATE batches INDEXED BY latest SET answer = NULL WHERE answer IS NOT NULL AND client_id = $1", clientId);
        Execute(
            """
            UPDATE batches INDEXED BY stored SET answer = CASE WHEN client_id IN (SELECT client_id FROM players) THEN '' END
            WHERE answer <> '' AND at < $1
            """,
            before);
        // A few at a time, because an older database may have kept millions.
        Execute($"INSERT OR REPLACE INTO old_batches SELECT {HashOfBatch}, at {SupersededBatches}", before);
        Execute($"DELETE FROM batches WHERE (client_id, id) IN (SELECT client_id, id {SupersededBatches})", before);
    }

    /// <summary>Forgets the hashes of applied batches. After that, a recorded one could be applied again.</summary>
    public void ForgetOldBatches(long before) => Execute("DELETE FROM old_batches WHERE at < $1", before);

    public void Dispose()
    {
        foreach (var command in _commands.Values)
            command.Dispose();
        _transaction?.Dispose();
        _connection.Dispose();
    }

    /// <summary>Tells damage from trouble with the disk, such as missing space or permissions.</summary>
    private static bool IsDamage(SqliteException error) =>
        error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR or raw.SQLITE_CONSTRAINT or raw.SQLITE_TOOBIG;

    /// <summary>
    /// What tells how far a player has come, as columns to compare. Rank and experience never fall; the time decides between equal ones.
    /// </summary>
    private static string ProgressOf(string row)
    {
        return $"{Number("user.rank")}, {Number("user.exp")}, {Number("last_batch_at")}";

        string Number(string key) => $"COALESCE(json_extract({row}.data, '$.{key}'), 0)";
    }

    private static string? FindText(string file, string sql)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            using var store = new Store(file);
            return store.Read(sql, row => row.GetString(0)).FirstOrDefault();
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            return null;
        }
    }

    private static byte[] Digest(byte[] data, byte[]? secret) => SHA256.HashData([.. data, .. secret ?? []]);

    private static bool IsPlayer(object data)
    {
        try
        {
            return data is string text && JsonSerializer.Deserialize<Player>(text, Wire.JsonOptions) is not null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>The values of each player's row, or null for a damaged row. A row without a checksum only has to be readable.</summary>
    private IEnumerable<object[]?> PlayerRows()
    {
        var matches = HasChecksums ? "checksum = digest(CAST(data AS BLOB), secret)" : "NULL";
        using var reader = Command($"SELECT {PlayerColumns}, {matches} FROM players", []).ExecuteReader();
        while (reader.Read())
        {
            var row = new object[reader.FieldCount];
            reader.GetValues(row);
            yield return row[^1] is 1L || row[^1] is DBNull && IsPlayer(row[2]) ? row[..^1] : null;
        }
    }

    private bool HasColumn(string table, string column) =>
        Read("SELECT 1 FROM pragma_table_info($1) WHERE name = $2", _ => true, table, column).Count > 0;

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
        using var transaction = _transaction;
        _transaction = null;
        finish(transaction);
    }
}
