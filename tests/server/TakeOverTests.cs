using Microsoft.Data.Sqlite;

namespace Orvane.Tests;

public sealed class TakeOverTests
{
    [Fact]
    public void A_player_moves_from_device_to_device_with_one_code()
    {
        using var fixture = new ServerFixture();
        fixture.Get("/users/change_name", new { name = "ロコモナ" });
        var code = SetPassword(fixture, "nemui123");
        // On the device that has the player already, a transfer whose response is lost would shut the player out.
        fixture.Refuses("/take_overs/execute", With(code, "nemui123"));

        for (var i = 0; i < 4; i++)
        {
            var old = fixture.Device;
            fixture.Device = ServerFixture.NewDevice();
            fixture.Refuses("/take_overs/execute", With(code, "nemui124"));
            // The first response may be lost.
            var clientId = $"{Guid.NewGuid()}";
            fixture.Get("/take_overs/execute", With(code, "nemui123", clientId));
            var secret = fixture.Get("/take_overs/execute", With(code, "nemui123", clientId)).GetProperty("secret").GetString()!;
            fixture.Device.ClientId = clientId;
            fixture.Device.Secret = fixture.Device.Unseal(secret);
            Assert.Equal("ロコモナ", fixture.Get("/users/find").GetProperty("user").GetProperty("name").GetString());

            var current = fixture.Device;
            fixture.Device = old;
            Assert.Equal(401, fixture.Send(("/users/ping", null)).Status);
            fixture.Device = current;
        }
    }

    [Fact]
    public void A_new_password_ends_the_one_before()
    {
        using var fixture = new ServerFixture();
        SetPassword(fixture, "nemui123");
        var code = SetPassword(fixture, "nemui456");
        fixture.Device = ServerFixture.NewDevice();
        fixture.Refuses("/take_overs/execute", With(code, "nemui123"));
        fixture.Get("/take_overs/execute", With(code, "nemui456"));
    }

    /// <summary>Earlier versions cleared the password after each transfer, and players who leave without one can't come back.</summary>
    [Fact]
    public void A_player_whose_password_was_cleared_is_told_so_before_another_one_takes_over_the_device()
    {
        var folder = Directory.CreateTempSubdirectory("server-").FullName;
        using (var fixture = new ServerFixture(folder))
        {
            var (returned, returnedCode) = (fixture.Device, SetPassword(fixture, "nemui123"));
            var (other, otherCode) = (fixture.SignUp(), SetPassword(fixture, "nemui456"));
            using (var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "players.db")};Pooling=false"))
            {
                connection.Open();
                using var clear = connection.CreateCommand();
                clear.CommandText = $"UPDATE players SET password = NULL WHERE migration_code = '{returnedCode}'";
                Assert.Equal(1, clear.ExecuteNonQuery());
            }
            Assert.Contains("もう使えません", fixture.Send(("/take_overs/execute", With(returnedCode, "nemui123"))).Message);
            fixture.Device = returned;
            Assert.Contains("いまのデータにもどれません", fixture.Send(("/take_overs/execute", With(otherCode, "nemui456"))).Message);

            Assert.Equal(returnedCode, SetPassword(fixture, "nemui123"));
            fixture.Get("/take_overs/execute", With(otherCode, "nemui456"));
            fixture.Device = ServerFixture.NewDevice();
            fixture.Get("/take_overs/execute", With(returnedCode, "nemui123"));
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Five_wrong_passwords_block_the_transfer_for_an_hour()
    {
        using var fixture = new ServerFixture();
        var code = SetPassword(fixture, "nemui123");
        fixture.Device = ServerFixture.NewDevice();
        for (var i = 0; i < 5; i++)
            fixture.Refuses("/take_overs/execute", With(code, $"wrong{i}"));
        fixture.Refuses("/take_overs/execute", With(code, "nemui123"));
        fixture.Clock.Now += TimeSpan.FromMinutes(61);
        fixture.Get("/take_overs/execute", With(code, "nemui123"));
    }

    private static string SetPassword(ServerFixture fixture, string password)
    {
        fixture.Get("/take_overs/update", new { password });
        return fixture.Get("/take_overs/find").GetProperty("migration_code").GetString()!;
    }

    private static object With(string code, string password, string? clientId = null) =>
        new { migration_code = code, password, client_id = clientId ?? $"{Guid.NewGuid()}" };
}
