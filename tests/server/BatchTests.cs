namespace Orvane.Tests;

public sealed class BatchTests
{
    [Fact]
    public void A_new_player_can_synchronise_in_one_batch()
    {
        using var sky = new Sky(hasTutorial: true);
        var answer = sky.Send([.. Device.Everything.Select(path => (path, (object?)null))]);

        Assert.Equal((200, "", false), (answer.Status, answer.Message, answer.Synchronize));
        Assert.Equal(sky.Clock.Now.ToUnixTimeSeconds(), answer.Time);
        Assert.Equal(Device.Everything.Length, answer.Ok.Length);
        Assert.Equal([1, 7, 33, 24, 40, 3], answer.Ok[5].GetProperty("parties").EnumerateArray().Select(unit => unit.GetProperty("party_id").GetInt32()));
        Assert.Equal(6, answer.Ok[6].GetProperty("decks").GetArrayLength());
        Assert.InRange(answer.Ok[14].GetProperty("users").GetArrayLength(), 5, 10);
        Assert.Equal(0, answer.Ok[20].GetProperty("user").GetProperty("scenarios").GetProperty("1").GetInt32());
    }

    [Fact]
    public void A_repeated_batch_is_applied_once()
    {
        using var sky = new Sky();
        sky.Server.Faults.DropReplyAfterApplying("/users/debug_add.mpac");
        Assert.Null(sky.Send("again", ("/users/debug_add", new { medal = 5 })));
        var answer = sky.Send("again", ("/users/debug_add", new { medal = 5 }))!;

        Assert.Equal((200, 1), (answer.Status, answer.Ok.Length));
        Assert.Equal(5, sky.Player.User.Medal);
    }

    [Fact]
    public void A_refused_request_rolls_back_its_whole_batch()
    {
        using var sky = new Sky();
        var answer = sky.Send(("/users/debug_add", new { medal = 5 }), ("/users/change_leader", new { party_id = 999 }));
        Assert.Equal((500, true), (answer.Status, answer.Synchronize));
        Assert.EndsWith(",cancel", answer.Message);
        Assert.Equal(0, sky.Player.User.Medal);

        Assert.True(sky.Send(("/users/ping", null)).Synchronize);
        Assert.False(sky.Send(("/users/synchronize", null)).Synchronize);
    }

    [Fact]
    public void A_crash_during_a_batch_keeps_all_earlier_batches()
    {
        var folder = Directory.CreateTempSubdirectory("server-").FullName;
        using (var sky = new Sky(folder))
        {
            sky.Get("/users/debug_add", new { medal = 3 });
            sky.Server.Faults.RestartInTheMiddle();
            Assert.Null(sky.Send("x", ("/users/debug_add", new { medal = 5 }), ("/users/ping", null)));
            Assert.Equal(3, sky.Player.User.Medal);
            Assert.Equal(200, sky.Send("x", ("/users/debug_add", new { medal = 5 }), ("/users/ping", null))!.Status);
            Assert.Equal(8, sky.Player.User.Medal);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_damaged_database_is_renamed_and_replaced()
    {
        var (folder, broken) = (Directory.CreateTempSubdirectory("server-").FullName, Directory.CreateTempSubdirectory("server-").FullName);
        new Sky(folder).Dispose();
        using (var sky = new Sky(folder))
        {
            // Simulate a power cut: copy the open database, then overwrite the main file.
            sky.Get("/users/debug_add", new { medal = 3 });
            foreach (var file in Directory.GetFiles(folder, "players.db*"))
                File.Copy(file, Path.Combine(broken, Path.GetFileName(file)));
        }
        var players = Path.Combine(broken, "players.db");
        File.WriteAllText(players, new string('?', 5000));
        using (var sky = new Sky(broken))
        {
            Assert.Equal(200, sky.Send(("/users/ping", null)).Status);
            Assert.Equal(0, Assert.Single(sky.Server.Players).User.Medal);
        }
        Assert.True(File.Exists(players + ".bad"));
        Directory.Delete(folder, recursive: true);
        Directory.Delete(broken, recursive: true);
    }

    [Fact]
    public void Each_injected_fault_produces_its_response()
    {
        using var sky = new Sky();
        var faults = sky.Server.Faults;
        foreach (var (strike, status) in new (Action, int)[]
        {
            (() => faults.FailWithServerError(), 500),
            (() => faults.CloseForMaintenance(), 503),
            (() => faults.ForceUpdate(), 403),
            (() => faults.RefuseSignature(), 401),
            (() => faults.BreakLine(), 0),
        })
        {
            strike();
            Assert.Equal(status, sky.Send(("/users/debug_add", new { medal = 1 })).Status);
        }
        faults.AnswerGarbage();
        Assert.ThrowsAny<Exception>(() => sky.Send(("/users/ping", null)));
        faults.AnswerLate(TimeSpan.FromSeconds(11));
        var (path, method, body) = sky.Device.Pack("late", ("/users/ping.mpac", null));
        Assert.Equal(11, sky.Server.Post(path, method, body).Runtime.TotalSeconds);
        Assert.Equal(0, sky.Player.User.Medal);
    }

    [Fact]
    public void Only_a_wrong_signature_gets_status_401()
    {
        using var sky = new Sky();
        Assert.Equal(500, sky.Server.Post("/users/ping.mpac", "Post", [1, 2, 3]).Status);

        var stranger = Sky.NewDevice();
        stranger.ClientId = sky.Device.ClientId;
        Assert.Equal(200, sky.Send(("/users/ping", null)).Status);
        sky.Device = stranger;
        Assert.Equal(401, sky.Send(("/users/sign_up", null)).Status);
    }

    [Fact]
    public void A_sign_up_can_be_repeated_after_a_lost_response()
    {
        using var sky = new Sky();
        sky.Device = Sky.NewDevice();
        sky.Server.Faults.DropReplyAfterApplying();
        Assert.Null(sky.Send("first", ("/users/sign_up", null)));
        sky.Device.Secret = sky.Device.Unseal(sky.Get("/users/sign_up").GetProperty("secret").GetString()!);
        Assert.Equal(200, sky.Send(("/users/ping", null)).Status);
    }

    [Fact]
    public void A_reused_nonce_is_refused()
    {
        using var sky = new Sky();
        var twin = Sky.NewDevice();
        (twin.ClientId, twin.Secret) = (sky.Device.ClientId, sky.Device.Secret);
        sky.Get("/users/ping");
        sky.Device = twin;
        Assert.Equal(500, sky.Send("other", ("/users/debug_add", new { medal = 1 }))!.Status);
    }
}
