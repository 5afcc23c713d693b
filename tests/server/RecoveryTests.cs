/*
 * Damages, replaces, edits or moves the database, its backup and the key file in a temporary
 * folder, and checks what a server recovers from them. The constructor runs two servers in turn
 * and leaves the backup one run behind the database, so the number of medals tells which file the
 * player came from. Tests then change the files directly or through Query and Damage, and call
 * Start to open the folder as the same device. A server must be disposed before the next one
 * starts, because a folder admits only one at a time.
 */
using System.Text;
using Microsoft.Data.Sqlite;

namespace Orvane.Tests;

/// <summary>Damage to the server's folder. The player has 3 medals in the backup and 7 in the database.</summary>
public sealed class RecoveryTests : IDisposable
{
    private const string CannotReplace = "Windows does not let an open database be deleted or replaced.";

    private readonly string _folder = Directory.CreateTempSubdirectory("server-").FullName;
    /// <summary>
    /// The device of the first run, which signs in again at later starts and so reaches the same
    /// player.
    /// </summary>
    private readonly Device _device;

    public RecoveryTests()
    {
        using (var first = new ServerFixture(_folder))
        {
            _device = first.Device;
            first.Get("/users/debug_add", new { medal = 3 });
        }
        // Read between the runs, while the player has 3 medals. Without putting it back, both
        // files could hold 3 + 4 = 7 and the tests could not tell them apart.
        var backup = File.ReadAllBytes(Backup);
        using (var second = Start())
            second.Get("/users/debug_add", new { medal = 4 });
        // As if the second run had been killed.
        File.WriteAllBytes(Backup, backup);
    }

    private string Database => Path.Combine(_folder, "players.db");
    private string Backup => Database + ".backup";

    /// <summary>
    /// An expected 3 means that the player comes from the backup, and 7 that the data could still
    /// be read from the damaged database.
    /// </summary>
    [Theory]
    [InlineData("deleted", 3)]
    [InlineData("empty", 3)]
    [InlineData("overwritten", 3)]
    [InlineData("cut", 3)]
    [InlineData("one digit of the player", 3)]
    [InlineData("the player's secret", 3)]
    [InlineData("a column name", 7)]
    [InlineData("the batches table", 7)]
    [InlineData("the batches table and the backup", 7)]
    public void A_damaged_database_is_repaired_and_keeps_the_player(string damage, int medals)
    {
        Damage(damage);
        using (var fixture = Start())
        {
            Assert.Equal(medals, fixture.Get("/users/find").GetProperty("user").GetProperty("medal").GetInt32());
            Assert.True(fixture.Server.WasRepaired);
            Assert.Contains(Database, Assert.Single(fixture.Warnings));
        }
        // The first server is closed by now. A repair must last, so the next start finds nothing
        // to do.
        using var next = Start();
        Assert.False(next.Server.WasRepaired);
    }

    [Fact]
    public void A_second_damage_does_not_overwrite_the_first_damaged_file()
    {
        foreach (var text in new[] { "first", "second" })
        {
            File.WriteAllText(Database, text);
            Start().Dispose();
        }
        // Each damaged file is set aside under the next free name, so the first one is still there
        // for a rescue by hand.
        Assert.Equal(("first", "second"), (File.ReadAllText(Database + ".bad"), File.ReadAllText(Database + ".bad2")));
    }

    [Fact]
    public void A_damaged_backup_is_replaced_at_the_next_start()
    {
        File.WriteAllText(Backup, "garbage");
        // The backup is rewritten while the server starts, not only when it stops: its header is
        // already that of a SQLite file.
        using (var running = Start())
            Assert.StartsWith("SQLite", File.ReadAllText(Backup));
        // With the database gone, the 7 medals can only come from the renewed backup.
        Damage("deleted");
        using var fixture = Start();
        Assert.Equal(7, fixture.Player.User.Medal);
    }

    /// <summary>
    /// The first row changes a value with plain SQL, and the edit must be kept. The others remove
    /// columns, tables, an index or a trigger, as in a database with an older schema, which must be
    /// upgraded without a repair.
    /// </summary>
    [Theory]
    [InlineData("UPDATE players SET data = json_set(data, '$.user.medal', 9)", 9)]
    [InlineData("DROP TRIGGER clear_checksum; ALTER TABLE players DROP checksum; DROP TABLE owner; PRAGMA journal_mode = WAL", 7)]
    [InlineData("DROP INDEX superseded; ALTER TABLE follows DROP is_invited", 7)]
    public void An_edited_or_older_database_is_not_mistaken_for_a_damaged_one(string sql, int medals)
    {
        Query(sql);
        using var fixture = Start();
        Assert.Equal((false, medals), (fixture.Server.WasRepaired, fixture.Player.User.Medal));
        // The owner is found under an unknown client id, even in the row that drops the owner
        // table.
        Assert.Equal(_device.ClientId, fixture.Server.FindOwner("lost", isStartingOver: false)?.ClientId);
    }

    [Fact]
    public void A_name_stored_by_an_earlier_version_loses_its_line_breaks()
    {
        Query("UPDATE players SET data = json_set(data, '$.user.name', 'ねこ' || char(10) || 'いぬ')");
        using var fixture = Start();
        Assert.Equal("ねこいぬ", fixture.Get("/users/find").GetProperty("user").GetProperty("name").GetString());
    }

    [Fact]
    public void Batches_are_forgotten_after_a_day_except_the_last_of_each_players_device()
    {
        using var fixture = Start();
        for (var i = 0; i < 5; i++)
            fixture.Get("/users/ping");
        // This device sends a batch without signing up, so it has no player whose last batch must
        // be kept.
        fixture.Device = ServerFixture.NewDevice();
        fixture.Get("/battles/check_multi");
        fixture.Clock.Now += TimeSpan.FromHours(25);
        fixture.SignUp();
        // The two left belong to the first player's device and to the player who has just signed
        // up. SQLite returns counts as long, hence 2L.
        Assert.Equal(2L, Query("SELECT COUNT(*) FROM batches"));
    }

    [Fact]
    public void The_owner_gets_their_own_account_back_and_never_a_guests()
    {
        using var fixture = Start();
        // Called with the owner's own id before the guest signs up. Afterwards an unknown id must
        // still lead to the owner's secret, not to the guest's, and to no account at all when the
        // player starts over.
        fixture.Server.FindOwner(_device.ClientId, isStartingOver: false);
        fixture.SignUp();
        Assert.Equal(Convert.ToBase64String(_device.Secret!), fixture.Server.FindOwner("lost", isStartingOver: false)?.Secret);
        Assert.Null(fixture.Server.FindOwner("new", isStartingOver: true));
    }

    /// <summary>
    /// The key file is missing, empty, cut off, or complete JSON with values that must be rejected.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("""{"KEY": "AAAA""")]
    [InlineData("""{"KEY": "AAAA", "IV": "AAAA", "KEY_SALT": "AAAA", "DEFAULT_SECRET": "AAAA"}""")]
    public void Missing_or_damaged_keys_are_restored_from_the_database_or_its_backup(string? text)
    {
        var file = ServerKeys.PathIn(_folder);
        // The steps build on each other: the keys come from the intact database first, and then
        // must survive a garbage database and a deleted one.
        foreach (var damage in new Action[] { () => { }, () => File.WriteAllText(Database, "garbage"), () => File.Delete(Database) })
        {
            damage();
            File.Delete(file);
            if (text is not null)
                File.WriteAllText(file, text);
            Assert.Equal(ServerFixture.Keys, ServerKeys.OpenOrCreate(_folder));
            // The restored keys must also be written back to the file, not just returned.
            Assert.Equal(ServerFixture.Keys, ServerKeys.Read(file));
        }
        // Each of the three rounds sets its damaged key file aside, so the last is named .bad3. A
        // missing file leaves nothing to set aside.
        Assert.Equal(text is not null, File.Exists(file + ".bad3"));
    }

    [Fact]
    public void A_database_without_keys_gets_new_ones_only_if_a_game_hosts_it()
    {
        // Without the keys in the database and without a backup, no source is left. The refusal is
        // checked first, because the call with replaceLost creates the file.
        Query("DELETE FROM keys");
        File.Delete(Backup);
        var file = ServerKeys.PathIn(_folder);
        Assert.Contains(file, Assert.Throws<StartupException>(() => ServerKeys.OpenOrCreate(_folder)).Message);
        Assert.Equal(ServerKeys.OpenOrCreate(_folder, replaceLost: true), ServerKeys.Read(file));
    }

    [Fact]
    public void A_database_that_is_older_than_its_backup_gets_the_progress_and_the_friends_of_the_backup()
    {
        // This copy, with 7 medals and one player, later takes the place of the database, while
        // the backup goes on to 9 medals and two players.
        var old = File.ReadAllBytes(Database);
        using (var fixture = Start())
        {
            var me = fixture.Player.User.Id;
            fixture.Clock.Now += TimeSpan.FromMinutes(1);
            fixture.Send("bought", ("/users/debug_add", new { medal = 2 }));
            fixture.SignUp();
            fixture.Get("/follows/follow", new { following_id = me });
        }
        File.WriteAllBytes(Database, old);

        using (var fixture = Start())
        {
            // The transaction name is that of a batch known only to the backup. It must be
            // recognised as a repetition, so the medals stay at 7 + 2 = 9 instead of rising to 11.
            var repeated = fixture.Send("bought", ("/users/debug_add", new { medal = 2 }))!;
            Assert.Equal((200, true), (repeated.Status, repeated.Synchronize));
            Assert.Equal((2, 9), (fixture.Server.Players.Count, fixture.Player.User.Medal));
            // The follow was made by the second player, so the links between players must be taken
            // over as well.
            Assert.Equal(1, fixture.Get("/users/find").GetProperty("user").GetProperty("followers_count").GetInt32());
            Assert.Contains(Database + ".old", Assert.Single(fixture.Warnings));
        }
        using var next = Start();
        // The merge is done once; the next start has nothing to warn about.
        Assert.Empty(next.Warnings);
    }

    [Fact]
    public void An_empty_database_beside_a_backup_of_another_machine_gets_its_players()
    {
        var backup = File.ReadAllBytes(Backup);
        File.Delete(Database);
        File.Delete(Backup);
        // Started without the known device, this creates a new database with a new player who has
        // no medals.
        new ServerFixture(_folder).Dispose();
        // Both players signed up with the same seed.
        Query("UPDATE players SET code = 'other' WHERE client_id IS NOT NULL");
        // Written after the server has closed, so that the server cannot replace it with a backup
        // of its own.
        File.WriteAllBytes(Backup, backup);
        using var next = Start();
        // The new player has 0 medals and the one from the backup 3, so neither may replace the
        // other.
        Assert.Equal([0, 3], next.Server.Players.Select(player => player.User.Medal).Order());
    }

    [Fact]
    public void A_player_removed_from_the_database_stays_removed()
    {
        // A complete run first brings the backup up to date. The player is then missing from the
        // database but present in the backup, and must not be brought back from there.
        Start().Dispose();
        Query($"DELETE FROM players WHERE client_id = '{_device.ClientId}'");
        // Signs in as a new device, whose player must be the only one.
        using var fixture = new ServerFixture(_folder);
        Assert.Equal(0, Assert.Single(fixture.Server.Players).User.Medal);
    }

    [Theory]
    [InlineData("replaced by an older file")]
    [InlineData("deleted")]
    [InlineData("overwritten")]
    public void A_database_that_is_lost_while_the_server_runs_is_opened_again_with_all_progress(string damage)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows() && damage != "overwritten", CannotReplace);
        var old = File.ReadAllBytes(Database);
        using var fixture = Start();
        fixture.Clock.Now += TimeSpan.FromMinutes(1);
        fixture.Get("/users/debug_add", new { medal = 1 });
        if (damage == "overwritten")
        {
            // Windows refuses File.WriteAllText, which does not let others write at the same time.
            using var database = new FileStream(Database, FileMode.Truncate, FileAccess.Write, FileShare.ReadWrite);
            database.Write("garbage"u8);
        }
        else
        {
            File.Delete(Database);
            if (damage != "deleted")
                File.WriteAllBytes(Database, old);
        }

        // The request that meets the damage fails and adds nothing; the one after it finds the
        // database opened again.
        Assert.Equal(500, fixture.Send(("/users/debug_add", new { medal = 1 })).Status);
        // The file can come from another computer, so the client must synchronise.
        var reply = fixture.Send(("/users/debug_add", new { medal = 1 }));
        Assert.Equal((200, true), (reply.Status, reply.Synchronize));
        // A deleted or replaced file loses nothing: 7 + 1 + 1 = 9. Overwriting destroys the open
        // file itself, so the server falls back to the 7 medals of the backup made at the start,
        // and adds 1.
        Assert.Equal(damage == "overwritten" ? 8 : 9, fixture.Player.User.Medal);
    }

    [Fact]
    public void Progress_survives_when_the_whole_folder_is_replaced_while_the_server_runs()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), CannotReplace);
        File.Copy(Database, Database + ".here");
        // Builds the files of another computer: the same player with 7 medals, and a second
        // player. Both files are kept in memory while the folder returns to its earlier database
        // without a backup.
        using (var elsewhere = Start())
            elsewhere.SignUp();
        var (database, backup) = (File.ReadAllBytes(Database), File.ReadAllBytes(Backup));
        File.Delete(Backup);
        File.Move(Database + ".here", Database, overwrite: true);

        using var fixture = Start();
        fixture.Clock.Now += TimeSpan.FromMinutes(1);
        fixture.Get("/users/debug_add", new { medal = 1 });
        File.Delete(Database);
        File.WriteAllBytes(Database, database);
        File.WriteAllBytes(Backup, backup);

        Assert.Equal(500, fixture.Send(("/users/debug_add", new { medal = 1 })).Status);
        // The running server's 7 + 1 medals and the second player of the replaced folder must both
        // be there. The failed request has added nothing.
        Assert.Equal(8, fixture.Get("/users/find").GetProperty("user").GetProperty("medal").GetInt32());
        Assert.Equal(2, fixture.Server.Players.Count);
    }

    /// <summary>
    /// A log of either kind beside a database tells SQLite to apply it. The tiny cache in the
    /// second row forces changed pages out to the file during the open transaction, so a rollback
    /// journal exists on disk.
    /// </summary>
    [Theory]
    [InlineData("-wal", "PRAGMA journal_mode = WAL; UPDATE players SET code = code || '0'")]
    [InlineData("-journal", "PRAGMA cache_size = 1; BEGIN; UPDATE players SET code = code || '0'; UPDATE players SET code = id")]
    public void The_journal_of_an_older_copy_does_no_harm(string journal, string sql)
    {
        var copy = Path.Combine(_folder, "copy.db");
        File.Copy(Database, copy);
        using (var later = Start())
        {
            for (var i = 0; i < 10; i++)
                later.SignUp();
        }
        using (var connection = new SqliteConnection($"Data Source={copy};Pooling=false"))
        {
            connection.Open();
            using var command = new SqliteCommand(sql, connection);
            command.ExecuteNonQuery();
            // Copied while the connection is open, because closing it would remove the log.
            // Pooling is off so that closing really releases the file.
            File.Copy(copy + journal, Database + journal);
        }
        // Looking for the keys can open the database before a server does, so this step must not
        // let the foreign journal in either.
        ServerKeys.Find(_folder);
        using var fixture = Start();
        // One player and the ten who signed up later; applying the older journal could lose them
        // or damage the file.
        Assert.Equal((false, 11), (fixture.Server.WasRepaired, fixture.Server.Players.Count));
        Assert.Contains("journal", Assert.Single(fixture.Warnings));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_write_that_a_crash_interrupted_is_undone_also_beside_a_foreign_log(bool hasForeignLog)
    {
        var journal = Database + "-journal";
        using (var connection = new SqliteConnection($"Data Source={Database};Pooling=false"))
        {
            connection.Open();
            using var command = new SqliteCommand(
                "PRAGMA cache_size = 1; BEGIN; UPDATE players SET data = json_set(data, '$.user.medal', 9); UPDATE players SET code = id",
                connection);
            command.ExecuteNonQuery();
            // Both copies are taken inside the unfinished transaction, as a crash would leave
            // them. Closing the connection rolls the real file back, so the copies are put in its
            // place afterwards.
            File.Copy(Database, Database + ".crashed");
            File.Copy(journal, journal + ".crashed");
        }
        File.Move(Database + ".crashed", Database, overwrite: true);
        File.Move(journal + ".crashed", journal);
        if (hasForeignLog)
            File.WriteAllText(Database + "-wal", "foreign");

        using var fixture = Start();
        // The journal undoes the change to 9 medals. This is SQLite's ordinary rollback and does
        // not count as a repair; only the foreign log causes a warning.
        Assert.Equal((false, 7), (fixture.Server.WasRepaired, fixture.Player.User.Medal));
        Assert.Equal(hasForeignLog ? 1 : 0, fixture.Warnings.Count);
    }

    [Fact]
    public void A_disk_that_comes_back_has_lost_nothing_and_no_new_database_is_created_meanwhile()
    {
        using var fixture = Start();
        fixture.Server.FindOwner(_device.ClientId, isStartingOver: false);
        Directory.Move(_folder, _folder + "-away");
        for (var i = 0; i < 3; i++)
        {
            var reply = fixture.Send(("/users/debug_add", new { medal = 1 }));
            Assert.Equal(500, reply.Status);
            Assert.StartsWith("データフォルダを開けませんでした", reply.Message);
        }
        // A server that created the folder again would start an empty database and block the
        // return of the real one.
        Assert.False(Directory.Exists(_folder));
        Directory.Move(_folder + "-away", _folder);
        fixture.Get("/users/debug_add", new { medal = 1 });
        // 7 medals and the last request; the three failed ones are not made up for later.
        Assert.Equal(8, fixture.Player.User.Medal);
    }

    [Fact]
    public void Two_servers_cannot_use_one_folder()
    {
        using var fixture = Start();
        Assert.Equal(StartupProblem.InUse, Assert.Throws<StartupException>(Start).Problem);
    }

    [Fact]
    public void An_unexpected_error_is_printed_with_the_date_and_the_players_code()
    {
        using var fixture = Start();
        // Makes each update of a player fail inside the database, an error that the server does
        // not expect.
        Query("CREATE TRIGGER fault BEFORE UPDATE ON players BEGIN SELECT RAISE(ABORT, 'Fault'); END");
        Assert.Equal(500, fixture.Send(("/users/debug_add", new { medal = 1 })).Status);
        Assert.StartsWith($"2026-04-01 09:00:00 {fixture.Player.User.Code} /users/debug_add", Assert.Single(fixture.Warnings));
    }

    /// <summary>
    /// Needs the servers closed, since an open database cannot be deleted on Windows. The tests'
    /// using statements see to that.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private ServerFixture Start() => new(_folder, device: _device);

    /// <summary>
    /// Runs SQL on a connection of its own, also beside a running server, and returns the first
    /// value or null if there is none. Without pooling the file is free again on return, so tests
    /// can move or delete it.
    /// </summary>
    private object? Query(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={Database};Pooling=false");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        return command.ExecuteScalar();
    }

    private void Damage(string damage)
    {
        var data = File.ReadAllBytes(Database);
        switch (damage)
        {
            case "deleted":
                File.Delete(Database);
                return;
            case "empty":
                data = [];
                break;
            case "overwritten":
                data = Encoding.ASCII.GetBytes(new string('?', 5000));
                break;
            case "cut":
                data = data[..(data.Length / 2)];
                break;
            case "one digit of the player":
                // Turns the digit 7 into 6, as the two differ in the lowest bit. The JSON stays
                // valid, so only a check of the content can notice it.
                ChangeLastByteOf("\"medal\":7"u8);
                break;
            case "the player's secret":
                ChangeLastByteOf(_device.Secret);
                break;
            case "a column name":
                // Changes the name answer to answes in the stored schema, while the rows stay as
                // they are.
                ChangeLastByteOf("INTEGER NOT NULL, answer"u8);
                break;
            default:
                // SQLite numbers pages from 1, so page 5 begins at byte 4 * 4096 = 16384.
                // Overwriting its first 64 bytes destroys the header of the batches table. The
                // value is a boxed long and must be unboxed as such before it becomes an int.
                var page = (int)(long)Query("SELECT rootpage FROM sqlite_schema WHERE name = 'batches'")!;
                data.AsSpan((page - 1) * 4096, 64).Fill(0x55);
                break;
        }
        File.WriteAllBytes(Database, data);
        // With the backup gone too, the player must be saved from the damaged database itself.
        if (damage.EndsWith("backup", StringComparison.Ordinal))
            File.WriteAllText(Backup, "garbage");

        // Changes each copy found in the file. The loop ends because a changed copy no longer
        // matches.
        void ChangeLastByteOf(ReadOnlySpan<byte> bytes)
        {
            // Freed pages may hold old copies.
            for (int at; (at = data.AsSpan().IndexOf(bytes)) >= 0;)
                data[at + bytes.Length - 1] ^= 1;
        }
    }
}
