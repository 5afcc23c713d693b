using System.Text.Json;

namespace Orvane.Tests;

/// <summary>A server with its players in memory and one device that has signed up, on a clock that the test moves.</summary>
internal sealed class Sky : IDisposable
{
    private static readonly ServerKeys Keys = ServerKeys.Create();

    private int _transactions;

    public Sky(string? folder = null, Records? records = null, bool hasTutorial = false)
    {
        Server = new GameServer(new ServerOptions
        {
            Keys = Keys,
            Folder = folder,
            Clock = Clock,
            Records = records ?? new Records(),
            IsForDevelopers = true,
            HasTutorial = hasTutorial,
            Log = Log.Add,
        });
        Device = SignUp();
    }

    public TestClock Clock { get; } = new();
    public GameServer Server { get; }
    public Device Device { get; set; }
    public List<string> Log { get; } = [];

    /// <summary>What the server keeps of the player who signed up first.</summary>
    public Player Player => Server.Players[0];

    /// <summary>Gives the player something, or takes it.</summary>
    public void Change(Action<Player> how)
    {
        var player = Player;
        how(player);
        Server.Change(player);
    }

    public static Device NewDevice() => new(Keys);

    public Device SignUp()
    {
        var device = NewDevice();
        Device = device;
        device.Secret = device.Unseal(Get("/users/sign_up").GetProperty("secret").GetString()!);
        return device;
    }

    /// <summary>Sends a batch. No answer when the line broke.</summary>
    public Answer? Send(string transaction, params (string Path, object? Parameters)[] requests)
    {
        var (path, method, body) = Device.Pack(transaction, [.. requests.Select(request => (request.Path + ".mpac", request.Parameters))]);
        var reply = Server.Post(path, method, body);
        return reply.IsLost ? null : Device.Read(reply.Status, reply.Body);
    }

    public Answer Send(params (string Path, object? Parameters)[] requests) => Send($"t{_transactions++}", requests)!;

    /// <summary>One request that must succeed.</summary>
    public JsonElement Get(string path, object? parameters = null)
    {
        var answer = Send((path, parameters));
        Assert.True(answer.Status == 200, $"{path}: {answer.Status} {answer.Message}\n{string.Join('\n', Log)}");
        return Assert.Single(answer.Ok);
    }

    /// <summary>One request that the server must not carry out.</summary>
    public void Refuses(string path, object? parameters = null)
    {
        var answer = Send((path, parameters));
        Assert.Equal(500, answer.Status);
        Assert.EndsWith(",cancel", answer.Message);
    }

    public void Dispose() => Server.Dispose();
}

internal sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2026, 4, 1, 9, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => Now;
}
