using System.Buffers;
using MessagePack;
using Orvane.Tests;

namespace Orvane.Bench;

/// <summary>What a modified client could do to keep the server from serving the others.</summary>
/// <param name="Run">Returns the last response, if there is one.</param>
internal sealed record Attack(string Name, Func<ServerProcess, Device, Task<BatchResponse?>> Run)
{
    private const int Requests = 500;

    /// <summary>About as many bytes as the server accepts in one batch, packed.</summary>
    private const int LargestBatch = 390_000;

    public bool IsFromNewcomer { get; init; }

    /// <summary>How much the server may grow.</summary>
    public double MaxMegabytes { get; init; } = 50;

    /// <summary>Requests that are sent as often as one batch may hold them.</summary>
    private static readonly (string Path, object? Parameters)[] Repeated =
    [
        .. Device.SynchronizePaths.Select(path => (path, (object?)null)),
        ("/kill_count_events/find", null),
        ("/users/home", null),
        ("/users/search", new { code = "990000001" }),
        ("/users/change_name", new { name = "ねこ" }),
        ("/gachas/execute", new { gacha_id = 1, count = 1 }),
        ("/gachas/probability", new { gacha_id = 2 }),
        ("/purchase/index", null),
        ("/battles/find_room", new { difficulties = new[] { true }, room_size_types = new[] { true } }),
        ("/follows/follow", new { following_id = "neighbour-1" }),
        ("/normal_achievements/add", new { mission_group = 23, value = 1 }),
        ("/missions/add_next", new { next_missions = Enumerable.Repeat(1, 400) }),
        ("/kill_count_events/update", new { enemy_count = new Dictionary<string, int> { ["1"] = 1 }, kill_count_event_id = 1 }),
        ("/helpers/receive", null),
        ("/login_bonuses/receive", null),
        ("/invites/accept", new { code = "990000001" }),
        ("/battles/start",
            new { chapter = new { chapter_id = 9001 }, ship_id = 1, is_master = true, is_restore = false, consume_stamina = 0 }),
        ("/take_overs/execute", new { migration_code = "A", password = "12345678", client_id = "x" }),
        ("/chapters/add", new { chapters = Enumerable.Repeat(1, 400) }),
        ("/slates/add", new { slates = Enumerable.Repeat(1, 400) }),
        ("/ships/add", new { ships = Enumerable.Repeat(1, 400) }),
        ("/presents/receive", new { present_ids = Enumerable.Repeat("none", 100) }),
    ];

    public static IEnumerable<Attack> All =>
    [
        Batch("50 mission lists of 58,000 ids", device => Lists(device, "/missions/add_next", "next_missions", 50, 58_000)),
        Batch("50 mission lists of 7,500 ids", device => Lists(device, "/missions/add_next", "next_missions", 50, 7_500)),
        Batch("25 ship lists of 116,000 ids", device => Lists(device, "/ships/add", "ships", 25, 116_000)),
        Batch("2,900,000 empty requests", device => EmptyRequests(device, 2_900_000)),
        Batch("the same without an account", device => EmptyRequests(device, 2_900_000)) with { IsFromNewcomer = true },
        Batch("390,000 empty requests", device => EmptyRequests(device, LargestBatch)),
        new("the same, 16 times at once", async (server, device) =>
        {
            var batches = Enumerable.Range(0, 16).Select(_ => EmptyRequests(device, LargestBatch)).ToList();
            return (await Task.WhenAll(batches.Select(batch => server.Send(device, batch))))[0];
        }) { MaxMegabytes = 100 },
        Batch("one request with 130,000 parameters", device => Parameters(device, LargestBatch / 3)),
        Batch("10 × /presents/receive of 2,000 ids", device => device.Pack("x",
            [.. Enumerable.Repeat(("/presents/receive.mpac", (object?)new { present_ids = Enumerable.Repeat("none", 2000) }), 10)])),
        Batch("one request with 300,000 numbers", device => device.Pack("x",
            ("/users/ping.mpac", new { a = Enumerable.Repeat(Enumerable.Repeat(1, 2000), 150) }))),
        Batch("lists in lists", device => Nested(device, LargestBatch)),
        Batch("500 sign-ups", device => device.Pack("x", Repeat("/users/sign_up", null))) with { IsFromNewcomer = true },
        new("10,000 unknown mission groups", async (server, device) =>
        {
            BatchResponse? reply = null;
            foreach (var groups in Enumerable.Range(100_000, 10_000).Chunk(Requests))
            {
                reply = await server.Send(device, device.Pack($"{groups[0]}",
                    [.. groups.Select(group => ("/normal_achievements/add.mpac", (object?)new { mission_group = group, value = 1 }))]));
            }
            return reply;
        }),
        new("500 × /follows/find with 50 friends", async (server, device) =>
        {
            foreach (var _ in Enumerable.Range(0, 50))
            {
                var friend = await server.SignUp();
                var user = (await server.Send(friend, friend.Pack("find", ("/users/find.mpac", null))))!.Ok[0].GetProperty("user");
                await server.Send(device, device.Pack($"follow {friend.ClientId}",
                    ("/follows/follow.mpac", new { following_id = user.GetProperty("id").GetString() })));
            }
            return await server.Send(device, device.Pack("x", Repeat("/follows/find", null)));
        }),
        new("8,000 visits to a lobby, unread", RoomAttack.VisitLobby),
        new("8,000 visits to a room", RoomAttack.VisitRoom),
        .. Repeated.Select(request => Batch(
            $"{Requests} × {request.Path}", device => device.Pack("x", Repeat(request.Path, request.Parameters)))),
    ];

    private static Attack Batch(string name, Func<Device, (string, string, byte[])> pack) =>
        new(name, (server, device) => server.Send(device, pack(device)));

    private static (string, object?)[] Repeat(string path, object? parameters) =>
        [.. Enumerable.Repeat((path + ".mpac", parameters), Requests)];

    private static (string, string, byte[]) Lists(Device device, string path, string key, int requests, int ids) => Seal(device, writer =>
    {
        writer.WriteArrayHeader(requests);
        for (var i = 0; i < requests; i++)
        {
            writer.WriteMapHeader(2);
            writer.Write("path");
            writer.Write(path + ".mpac");
            writer.Write(key);
            writer.WriteArrayHeader(ids);
            for (var id = 0; id < ids; id++)
                writer.Write(1);
        }
        writer.Flush();
    });

    private static (string, string, byte[]) EmptyRequests(Device device, int count) => Seal(device, writer =>
    {
        writer.WriteArrayHeader(count);
        for (var i = 0; i < count; i++)
            writer.WriteMapHeader(0);
        writer.Flush();
    });

    private static (string, string, byte[]) Parameters(Device device, int count) => Seal(device, writer =>
    {
        writer.WriteArrayHeader(1);
        writer.WriteMapHeader(count + 1);
        writer.Write("path");
        writer.Write("/users/ping.mpac");
        for (var i = 0; i < count; i++)
        {
            writer.Write("a");
            writer.Write(1);
        }
        writer.Flush();
    });

    private static (string, string, byte[]) Nested(Device device, int depth) => Seal(device, writer =>
    {
        for (var i = 0; i < depth; i++)
            writer.WriteArrayHeader(1);
        writer.WriteNil();
        writer.Flush();
    });

    private static (string, string, byte[]) Seal(Device device, WriteRequests write)
    {
        var packed = new ArrayBufferWriter<byte>();
        write(new MessagePackWriter(packed) { OldSpec = true });
        return device.Seal(Guid.NewGuid().ToString(), "/users/ping.mpac", packed.WrittenSpan.ToArray());
    }

    private delegate void WriteRequests(MessagePackWriter writer);
}
