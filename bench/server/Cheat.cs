using System.Diagnostics;
using Orvane.Rooms;
using Orvane.Tests;

namespace Orvane.Bench;

/// <summary>What a modified client could do to spoil the others' game, or to earn without end.</summary>
/// <param name="Run">Returns whether the server or the others' clients have prevented it.</param>
internal sealed record Cheat(string Name, Func<ServerProcess, Device, Task<bool>> Run)
{
    private const string LobbyName = "Normal1";
    private const int Chapter = 1;
    private const int Stamina = 3;

    private static readonly object EveryRoom = new { difficulties = new[] { true }, room_size_types = new[] { true, true, true } };

    public static IEnumerable<Cheat> All =>
    [
        new("a listed room that no client can read", HideRooms),
        new("a guest whom no client can read", TakeSeat),
        new("a registered room with an evolution that does not exist", RegisterImpossibleRoom),
        new("wins with a friend's cat and sign-ups in one batch", WinForNothing),
    ];

    /// <summary>The service passes on properties without unpacking them. An honest client sends only bytes.</summary>
    private static Dictionary<string, object?> Unreadable
    {
        get
        {
            object value = 1;
            for (var depth = 0; depth < 14; depth++)
                value = new object[] { value };
            return new() { ["z"] = value };
        }
    }

    private static async Task<bool> HideRooms(ServerProcess server, Device device)
    {
        using var host = await Player.Connect(server);
        host.Client.CreateRoom("honest", new RoomOptions(), new Lobby(LobbyName));
        host.WaitFor(() => host.Client.IsInRoom);
        using var attacker = await RoomAttack.Connect(server, device);
        await RoomAttack.Send(
            attacker, "CreateRoomRequest", "unreadable", LobbyName, Unreadable, (string[])["z"], 3, true, false, true,
            new Dictionary<string, object?>());
        using var visitor = await Player.Connect(server);
        visitor.Client.JoinLobby(new Lobby(LobbyName));
        return visitor.WaitFor(() => visitor.Client.ListedRooms.Any(room => room.Name == "honest"));
    }

    /// <summary>If the host cannot read the guest, the seat is neither free nor taken.</summary>
    private static async Task<bool> TakeSeat(ServerProcess server, Device device)
    {
        using var host = await Player.Connect(server);
        host.Client.CreateRoom("honest", new RoomOptions { MaxPlayers = 2 });
        host.WaitFor(() => host.Client.IsInRoom);
        using var attacker = await RoomAttack.Connect(server, device);
        await RoomAttack.Send(attacker, "EnterRoom", "honest", Unreadable);
        using var guest = await Player.Connect(server);
        guest.Client.JoinRoom("honest");
        return host.WaitFor(() => host.Client.Room?.Players.Count == 2);
    }

    private static async Task<bool> RegisterImpossibleRoom(ServerProcess server, Device device)
    {
        using var host = await RoomAttack.Connect(server, device);
        await RoomAttack.Send(
            host, "CreateRoomRequest", "impossible", "", new Dictionary<string, object?>(), Array.Empty<string>(), 2, true, false, true,
            new Dictionary<string, object?>());
        await host.ReceiveAsync(new byte[4096], CancellationToken.None);
        var found = await server.Send(device, device.Pack("find", ("/users/find.mpac", null)));
        await server.Send(device, device.Pack("room", ("/battles/regist_room.mpac", new
        {
            name = "impossible",
            rank = 5,
            learder_level = 5,
            leader_party_id = 7,
            leader_evolved_count = 77,
            room_size = 1,
            chapter_id = 1,
            stage_id = 1,
            difficulty = 0,
            host = found!.Ok[0].GetProperty("user").GetProperty("id").GetString(),
            guests = Array.Empty<string>(),
            lobby = LobbyName,
        })));
        var visitor = await server.SignUp();
        var search = await server.Send(visitor, visitor.Pack("search", ("/battles/find_room.mpac", EveryRoom)));
        return search!.Ok[0].GetProperty("rooms").GetArrayLength() == 0;
    }

    /// <summary>Each win earns the friend gacha points, so each must cost the winner its action points.</summary>
    private static async Task<bool> WinForNothing(ServerProcess server, Device device)
    {
        var friend = await server.SignUp();
        var friendId = (await server.Send(friend, friend.Pack("find", ("/users/find.mpac", null))))!
            .Ok[0].GetProperty("user").GetProperty("id").GetString();
        (string, object?)[] win =
        [
            ("/battles/start.mpac", new
            {
                chapter = new { chapter_id = Chapter }, ship_id = 1, is_master = true, is_restore = false, consume_stamina = Stamina,
            }),
            ("/battles/result.mpac", new
            {
                exp = 0,
                normal_coin = 0,
                reward_items = new { },
                parties = Array.Empty<int>(),
                chapter = new { chapter_id = Chapter, recent_time = 30.5f },
                chapters = Array.Empty<int>(),
                battle_mode = 0,
                friend = new { id = friendId, followable = true },
            }),
            ("/users/sign_up.mpac", null),
        ];
        var before = await FindStamina("before");
        var wins = 0;
        for (var i = 0; i < 5; i++)
        {
            // The server may answer only a part.
            var reply = await server.Send(device, device.Pack($"wins {i}", [.. win, .. win]));
            wins += (reply!.Ok.Length + 2) / win.Length;
        }
        return wins > 0 && before - await FindStamina("after") >= Stamina * wins - 1;

        async Task<int> FindStamina(string batch) => (await server.Send(device, device.Pack(batch, ("/users/find.mpac", null))))!
            .Ok[0].GetProperty("user").GetProperty("stamina").GetInt32();
    }

    /// <summary>An honest player in the rooms.</summary>
    private sealed class Player(RoomClient client) : IDisposable
    {
        private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

        public RoomClient Client => client;

        public static async Task<Player> Connect(ServerProcess server)
        {
            var device = await server.SignUp();
            var clock = Stopwatch.StartNew();
            var player = new Player(new RoomClient(() => clock.Elapsed.TotalSeconds, new WebSocketTransport(server.Address)));
            player.Client.Connect(device.Version, new RoomCredentials(device.ClientId, device.Secret!));
            player.WaitFor(() => player.Client.IsConnected);
            return player;
        }

        public bool WaitFor(Func<bool> condition) => SpinWait.SpinUntil(
            () =>
            {
                client.Deliver();
                return condition();
            },
            Patience);

        public void Dispose() => client.Disconnect();
    }
}
