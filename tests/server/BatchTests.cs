namespace Orvane.Tests;

public sealed class BatchTests
{
    [Fact]
    public void A_new_player_can_synchronise_in_one_batch()
    {
        using var fixture = new ServerFixture(hasTutorial: true);
        var response = fixture.Send([.. Device.SynchronizePaths.Select(path => (path, (object?)null))]);

        Assert.Equal((200, "", false), (response.Status, response.Message, response.Synchronize));
        Assert.Equal(fixture.Clock.Now.ToUnixTimeSeconds(), response.Time);
        Assert.Equal(Device.SynchronizePaths.Length, response.Ok.Length);
        Assert.Equal(
            [1, 7, 33, 24, 40, 3],
            response.Ok[5].GetProperty("parties").EnumerateArray().Select(unit => unit.GetProperty("party_id").GetInt32()));
        Assert.Equal(6, response.Ok[6].GetProperty("decks").GetArrayLength());
        Assert.InRange(response.Ok[14].GetProperty("users").GetArrayLength(), 5, 10);
        Assert.Equal(0, response.Ok[20].GetProperty("user").GetProperty("scenarios").GetProperty("1").GetInt32());
    }

    [Fact]
    public void A_repeated_batch_is_applied_once()
    {
        using var fixture = new ServerFixture();
        fixture.Server.Faults.DropReplyAfterApplying("/users/debug_add.mpac");
        Assert.Null(fixture.Send("again", ("/users/debug_add", new { medal = 5 })));
        var response = fixture.Send("again", ("/users/debug_add", new { medal = 5 }))!;

        Assert.Equal((200, 1), (response.Status, response.Ok.Length));
        Assert.Equal(5, fixture.Player.User.Medal);
    }

    [Fact]
    public void A_response_is_kept_only_until_the_next_batch_or_the_next_day()
    {
        using var fixture = new ServerFixture();
        (string, object?) add = ("/users/debug_add", new { medal = 1 });
        fixture.Send("first", add);
        fixture.Send("second", add);
        Assert.Equal((500, 200), (fixture.Send("first", add)!.Status, fixture.Send("second", add)!.Status));

        var device = fixture.Device;
        fixture.Clock.Now += TimeSpan.FromHours(25);
        fixture.SignUp();
        fixture.Device = device;
        Assert.Equal(500, fixture.Send("second", add)!.Status);
        Assert.Equal(2, fixture.Player.User.Medal);
    }

    [Fact]
    public void A_recorded_batch_is_still_known_months_later()
    {
        using var fixture = new ServerFixture();
        (string, object?) add = ("/users/debug_add", new { medal = 1 });
        fixture.Send("recorded", add);
        for (var month = 0; month < 5; month++)
        {
            fixture.Get("/users/ping");
            fixture.Clock.Now += TimeSpan.FromDays(30);
        }
        Assert.Equal(500, fixture.Send("recorded", add)!.Status);
        Assert.Equal(1, fixture.Player.User.Medal);
    }

    [Fact]
    public void A_sign_up_keeps_what_its_batch_has_changed_before()
    {
        using var fixture = new ServerFixture();
        fixture.Send(("/users/debug_add", new { medal = 5 }), ("/users/sign_up", null), ("/users/debug_add", new { medal = 1 }));
        Assert.Equal(6, fixture.Player.User.Medal);
    }

    [Fact]
    public void A_refused_request_rolls_back_its_whole_batch()
    {
        using var fixture = new ServerFixture();
        var response = fixture.Send(("/users/debug_add", new { medal = 5 }), ("/users/change_leader", new { party_id = 999 }));
        Assert.Equal((500, true), (response.Status, response.Synchronize));
        Assert.EndsWith(",cancel", response.Message);
        Assert.Equal(0, fixture.Player.User.Medal);

        Assert.True(fixture.Send(("/users/ping", null)).Synchronize);
        Assert.False(fixture.Send(("/users/synchronize", null)).Synchronize);
    }

    [Fact]
    public void A_crash_during_a_batch_keeps_all_earlier_batches()
    {
        var folder = Directory.CreateTempSubdirectory("server-").FullName;
        using (var fixture = new ServerFixture(folder))
        {
            fixture.Get("/users/debug_add", new { medal = 3 });
            fixture.Server.Faults.RestartInTheMiddle();
            Assert.Null(fixture.Send("x", ("/users/debug_add", new { medal = 5 }), ("/users/ping", null)));
            Assert.Equal(3, fixture.Player.User.Medal);
            Assert.Equal(200, fixture.Send("x", ("/users/debug_add", new { medal = 5 }), ("/users/ping", null))!.Status);
            Assert.Equal(8, fixture.Player.User.Medal);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Each_injected_fault_produces_its_response()
    {
        using var fixture = new ServerFixture();
        var faults = fixture.Server.Faults;
        foreach (var (inject, status) in new (Action, int)[]
        {
            (() => faults.FailWithServerError(), 500),
            (() => faults.CloseForMaintenance(), 503),
            (() => faults.ForceUpdate(), 403),
            (() => faults.RefuseSignature(), 401),
            (() => faults.Disconnect(), 0),
        })
        {
            inject();
            Assert.Equal(status, fixture.Send(("/users/debug_add", new { medal = 1 })).Status);
        }
        faults.CorruptReply();
        Assert.ThrowsAny<Exception>(() => fixture.Send(("/users/ping", null)));
        faults.DelayReply(TimeSpan.FromSeconds(11));
        var (path, method, body) = fixture.Device.Pack("late", ("/users/ping.mpac", null));
        Assert.Equal(11, fixture.Server.Post(path, method, body).Runtime.TotalSeconds);
        Assert.Equal(0, fixture.Player.User.Medal);
    }

    [Fact]
    public void Only_a_wrong_signature_gets_status_401()
    {
        using var fixture = new ServerFixture();
        Assert.Equal(500, fixture.Server.Post("/users/ping.mpac", "Post", [1, 2, 3]).Status);

        var stranger = ServerFixture.NewDevice();
        stranger.ClientId = fixture.Device.ClientId;
        Assert.Equal(200, fixture.Send(("/users/ping", null)).Status);
        fixture.Device = stranger;
        Assert.Equal(401, fixture.Send(("/users/sign_up", null)).Status);
    }

    [Fact]
    public void A_sign_up_can_be_repeated_after_a_lost_response()
    {
        using var fixture = new ServerFixture();
        fixture.Device = ServerFixture.NewDevice();
        fixture.Server.Faults.DropReplyAfterApplying();
        Assert.Null(fixture.Send("first", ("/users/sign_up", null)));
        fixture.Device.Secret = fixture.Device.Unseal(fixture.Get("/users/sign_up").GetProperty("secret").GetString()!);
        Assert.Equal(200, fixture.Send(("/users/ping", null)).Status);
    }

    [Fact]
    public void A_reused_nonce_is_refused()
    {
        using var fixture = new ServerFixture();
        var twin = ServerFixture.NewDevice();
        (twin.ClientId, twin.Secret) = (fixture.Device.ClientId, fixture.Device.Secret);
        fixture.Get("/users/ping");
        fixture.Device = twin;
        Assert.Equal(500, fixture.Send("other", ("/users/debug_add", new { medal = 1 }))!.Status);
    }
}
