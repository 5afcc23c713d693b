using System.Text;
using Microsoft.Data.Sqlite;

namespace Orvane.Tests;

/// <summary>Damage to the server's folder. The player has 3 medals in the backup and 7 in the database.</summary>
public sealed class RecoveryTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-").FullName;
    private readonly Device _device;

    public RecoveryTests()
    {
        using (var first = new ServerFixture(_folder))
        {
            _device = first.Device;
            first.Get("/users/debug_add", new { medal = 3 });
        }
        var backup = File.ReadAllBytes(Backup);
        using (var second = Start())
            second.Get("/users/debug_add", new { medal = 4 });
        // As if the second run had been killed.
        File.WriteAllBytes(Backup, backup);
    }

    private string Database => Path.Combine(_folder, "players.db");
    private string Backup => Database + ".backup";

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
        Assert.Equal(("first", "second"), (File.ReadAllText(Database + ".bad"), File.ReadAllText(Database + ".bad2")));
    }

    [Fact]
    public void A_damaged_backup_is_replaced_at_the_next_start()
    {
        File.WriteAllText(Backup, "garbage");
        using (var running = Start())
            Assert.StartsWith("SQLite", File.ReadAllText(Backup));
        Damage("deleted");
        using var fixture = Start();
        Assert.Equal(7, fixture.Player.User.Medal);
    }

    [Theory]
    [InlineData("UPDATE players SET data = json_set(data, '$.user.medal', 9)", 9)]
    [InlineData("DROP TRIGGER clear_checksum; ALTER TABLE players DROP checksum; DROP TABLE owner; PRAGMA journal_mode = WAL", 7)]
    [InlineData("DROP INDEX superseded; ALTER TABLE follows DROP is_invited", 7)]
    public void An_edited_or_older_database_is_not_mistaken_for_a_damaged_one(string sql, int medals)
    {
        Query(sql);
        using var fixture = Start();
        Assert.Equal((false, medals), (fixture.Server.WasRepaired, fixture.Player.User.Medal));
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
        fixture.Device = ServerFixture.NewDevice();
        fixture.Get("/battles/check_multi");
        fixture.Clock.Now += TimeSpan.FromHours(25);
        fixture.SignUp();
        Assert.Equal(2L, Query("SELECT COUNT(*) FROM batches"));
    }

    [Fact]
    public void The_owner_gets_their_own_account_back_and_never_a_guests()
    {
        using var fixture = Start();
        fixture.Server.FindOwner(_device.ClientId, isStartingOver: false);
        fixture.SignUp();
        Assert.Equal(Convert.ToBase64String(_device.Secret!), fixture.Server.FindOwner("lost", isStartingOver: false)?.Secret);
        Assert.Null(fixture.Server.FindOwner("new", isStartingOver: true));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"KEY": "AAAA""")]
    [InlineData("""{"KEY": "AAAA", "IV": "AAAA", "KEY_SALT": "AAAA", "DEFAULT_SECRET": "AAAA"}""")]
    public void Damaged_keys_are_reported_or_set_aside(string text)
    {
        var file = ServerKeys.PathIn(_folder);
        File.WriteAllText(file, text);
        Assert.Contains(file, Assert.Throws<StartupException>(() => ServerKeys.OpenOrCreate(_folder)).Message);
        Assert.Equal(ServerKeys.OpenOrCreate(_folder, replaceDamaged: true), ServerKeys.Read(file));
        Assert.Equal(text, File.ReadAllText(file + ".bad"));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private ServerFixture Start() => new(_folder, device: _device);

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
                ChangeLastByteOf("\"medal\":7"u8);
                break;
            case "the player's secret":
                ChangeLastByteOf(_device.Secret);
                break;
            case "a column name":
                ChangeLastByteOf("INTEGER NOT NULL, answer"u8);
                break;
            default:
                var page = (int)(long)Query("SELECT rootpage FROM sqlite_schema WHERE name = 'batches'")!;
                data.AsSpan((page - 1) * 4096, 64).Fill(0x55);
                break;
        }
        File.WriteAllBytes(Database, data);
        if (damage.EndsWith("backup", StringComparison.Ordinal))
            File.WriteAllText(Backup, "garbage");

        void ChangeLastByteOf(ReadOnlySpan<byte> bytes)
        {
            // Freed pages may hold old copies.
            for (int at; (at = data.AsSpan().IndexOf(bytes)) >= 0;)
                data[at + bytes.Length - 1] ^= 1;
        }
    }
}
