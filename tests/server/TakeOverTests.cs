namespace Orvane.Tests;

public sealed class TakeOverTests
{
    [Fact]
    public void A_player_moves_to_another_device()
    {
        using var fixture = new ServerFixture();
        fixture.Get("/users/change_name", new { name = "ロコモナ" });
        var code = fixture.Get("/take_overs/find").GetProperty("migration_code").GetString();
        fixture.Get("/take_overs/update", new { password = "nemui123" });
        var old = fixture.Device;

        var other = Guid.NewGuid().ToString();
        object With(string password) => new
        {
            migration_code = code,
            password,
            device_type = 1,
            client_id = other,
            device_id = "",
            advertising_id = "",
        };
        // On the device that has the player already, a transfer whose response is lost would shut the player out.
        fixture.Refuses("/take_overs/execute", With("nemui123"));
        fixture.Get("/users/ping");

        fixture.Device = ServerFixture.NewDevice();
        fixture.Refuses("/take_overs/execute", With("nemui124"));
        // The response may be lost, so code and password stay valid.
        fixture.Get("/take_overs/execute", With("nemui123"));
        var secret = fixture.Get("/take_overs/execute", With("nemui123")).GetProperty("secret").GetString()!;
        fixture.Device.ClientId = other;
        fixture.Device.Secret = fixture.Device.Unseal(secret);
        Assert.Equal("ロコモナ", fixture.Get("/users/find").GetProperty("user").GetProperty("name").GetString());

        fixture.Device = old;
        Assert.Equal(401, fixture.Send(("/users/ping", null)).Status);
    }

    [Fact]
    public void Five_wrong_passwords_block_the_transfer_for_an_hour()
    {
        using var fixture = new ServerFixture();
        var code = fixture.Get("/take_overs/find").GetProperty("migration_code").GetString();
        fixture.Get("/take_overs/update", new { password = "nemui123" });
        fixture.Device = ServerFixture.NewDevice();
        for (var i = 0; i < 5; i++)
            fixture.Refuses("/take_overs/execute", new { migration_code = code, password = $"wrong{i}", client_id = "new" });
        var right = new { migration_code = code, password = "nemui123", client_id = "new" };
        fixture.Refuses("/take_overs/execute", right);
        fixture.Clock.Now += TimeSpan.FromMinutes(61);
        fixture.Get("/take_overs/execute", right);
    }
}
