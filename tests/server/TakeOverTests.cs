namespace Orvane.Tests;

public sealed class TakeOverTests
{
    [Fact]
    public void A_player_moves_to_another_device()
    {
        using var sky = new Sky();
        sky.Get("/users/change_name", new { name = "ロコモナ" });
        var code = sky.Get("/take_overs/find").GetProperty("migration_code").GetString();
        sky.Get("/take_overs/update", new { password = "nemui123" });
        var old = sky.Device;

        sky.Device = Sky.NewDevice();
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
        sky.Refuses("/take_overs/execute", With("nemui124"));
        // The response may be lost, so code and password stay valid until the new device uses its secret.
        sky.Get("/take_overs/execute", With("nemui123"));
        var secret = sky.Get("/take_overs/execute", With("nemui123")).GetProperty("secret").GetString()!;
        sky.Device.ClientId = other;
        sky.Device.Secret = sky.Device.Unseal(secret);
        Assert.Equal("ロコモナ", sky.Get("/users/find").GetProperty("user").GetProperty("name").GetString());

        sky.Device = Sky.NewDevice();
        sky.Refuses("/take_overs/execute", With("nemui123"));
        sky.Device = old;
        Assert.Equal(401, sky.Send(("/users/ping", null)).Status);
    }

    [Fact]
    public void Five_wrong_passwords_block_the_transfer_for_an_hour()
    {
        using var sky = new Sky();
        var code = sky.Get("/take_overs/find").GetProperty("migration_code").GetString();
        sky.Get("/take_overs/update", new { password = "nemui123" });
        sky.Device = Sky.NewDevice();
        for (var i = 0; i < 5; i++)
            sky.Refuses("/take_overs/execute", new { migration_code = code, password = $"wrong{i}", client_id = "new" });
        var right = new { migration_code = code, password = "nemui123", client_id = "new" };
        sky.Refuses("/take_overs/execute", right);
        sky.Clock.Now += TimeSpan.FromMinutes(61);
        sky.Get("/take_overs/execute", right);
    }
}
