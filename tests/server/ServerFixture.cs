using System.Text.Json;

namespace Orvane.Tests;

/// <summary>A server with a manual clock and one signed-up device. The database is in memory unless a folder is given.</summary>
internal sealed class ServerFixture : IDisposable
{
    /// <summary>The records of the game's own content.</summary>
    public static readonly Records Content = Records.Open(Path.Combine(AppContext.BaseDirectory, "packages", "builtin.zip"));

    public static readonly ServerKeys Keys = ServerKeys.Create();

    public ServerFixture(string? folder = null, Records? records = null, bool hasTutorial = false, Device? device = null)
    {
        Server = new GameServer(new ServerOptions
        {
            Keys = Keys,
            Folder = folder,
            Clock = Clock,
            Records = records ?? new Records(),
            IsForDevelopers = true,
            PrepareNewPlayer = hasTutorial ? null : player => player.FinishTutorial(),
            Log = Log.Add,
            Warn = Warnings.Add,
        });
        Device = device ?? SignUp();
    }

    public TestClock Clock { get; } = new();
    public GameServer Server { get; }
    public Device Device { get; set; }
    public List<string> Log { get; } = [];
    public List<string> Warnings { get; } = [];

    /// <summary>The stored data of the player who signed up first.</summary>
    public Player Player => Server.Players[0];

    /// <summary>Changes the first player directly in the database.</summary>
    public void Change(Action<Player> change)
    {
        var player = Player;
        change(player);
        Server.Change(player);
    }

    /// <summary>Marks chapters as cleared by the first player.</summary>
    public void Clear(params int[] chapters) => Change(player => Array.ForEach(chapters, id => player.AddChapter(id).CompleteCount = 1));

    public static Device NewDevice() => new(Keys);

    public Device SignUp()
    {
        var device = NewDevice();
        Device = device;
        device.Secret = device.Unseal(Get("/users/sign_up").GetProperty("secret").GetString()!);
        return device;
    }

    /// <summary>Sends a batch. Returns null if the response was lost.</summary>
    public BatchResponse? Send(string transaction, params (string Path, object? Parameters)[] requests)
    {
        var (path, method, body) = Device.Pack(transaction, [.. requests.Select(request => (request.Path + ".mpac", request.Parameters))]);
        var reply = Server.Post(path, method, body);
        return reply.IsLost ? null : Device.Read(reply.Status, reply.Body);
    }

    public BatchResponse Send(params (string Path, object? Parameters)[] requests) => Send($"{Guid.NewGuid()}", requests)!;

    /// <summary>Sends one request and asserts that it succeeds.</summary>
    public JsonElement Get(string path, object? parameters = null)
    {
        var answer = Send((path, parameters));
        Assert.True(answer.Status == 200, $"{path}: {answer.Status} {answer.Message}\n{string.Join('\n', Log)}");
        return Assert.Single(answer.Ok);
    }

    /// <summary>Sends one request and asserts that it is refused.</summary>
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

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    /// <summary>Added each time that the server measures how long something takes.</summary>
    public TimeSpan Step { get; set; }

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;

    public override long GetTimestamp() => (Now += Step).UtcTicks;
}
