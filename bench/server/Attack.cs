using System.Buffers;
using MessagePack;
using Orvane.Tests;

namespace Orvane.Bench;

/// <summary>What a modified client could send, as one or more batches, to keep the server from serving the others.</summary>
internal sealed record Attack(string Name, Func<Device, IEnumerable<(string Path, string Method, byte[] Body)>> Pack)
{
    private const int Requests = 500;

    public bool IsFromNewcomer { get; init; }

    /// <summary>Whether the batches are sent at the same time, each over its own connection.</summary>
    public bool IsParallel { get; init; }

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
        ("/chapters/add", new { chapters = Enumerable.Repeat(1, 400) }),
        ("/slates/add", new { slates = Enumerable.Repeat(1, 400) }),
        ("/ships/add", new { ships = Enumerable.Repeat(1, 400) }),
        ("/presents/receive", new { present_ids = Enumerable.Repeat("none", 400) }),
    ];

    public static IEnumerable<Attack> All =>
    [
        new("50 mission lists of 58,000 ids", device => [Lists(device, "/missions/add_next", "next_missions", 50, 58_000)]),
        new("25 ship lists of 116,000 ids", device => [Lists(device, "/ships/add", "ships", 25, 116_000)]),
        new("2,900,000 empty requests", device => [EmptyRequests(device, 2_900_000)]),
        new("the same without an account", device => [EmptyRequests(device, 2_900_000)]) { IsFromNewcomer = true },
        new("700,000 empty requests", device => [EmptyRequests(device, 700_000)]),
        new("700,000 empty requests, 16 times at once", device => Enumerable.Range(0, 16).Select(_ => EmptyRequests(device, 700_000)))
        {
            IsParallel = true,
        },
        new("one request with 200,000 parameters", device => [Parameters(device, 200_000)]),
        new("lists in lists", device => [Nested(device, 500_000)]),
        new("500 sign-ups", device => [device.Pack("x", Repeat("/users/sign_up", null))]) { IsFromNewcomer = true },
        new("10,000 unknown mission groups", device => Enumerable.Range(0, 20).Select(batch => device.Pack($"{batch}",
            [.. Enumerable.Range(batch * Requests, Requests).Select(group =>
                ("/normal_achievements/add.mpac", (object?)new { mission_group = 100_000 + group, value = 1 }))]))),
        .. Repeated.Select(request => new Attack(
            $"{Requests} × {request.Path}", device => [device.Pack("x", Repeat(request.Path, request.Parameters))])),
    ];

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
