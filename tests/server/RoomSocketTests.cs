/*
 * Runs the room service behind a real web host and checks rooms, their members and the directory
 * that lists them. The constructor creates a room with an owner and a guest, which the tests build
 * on; two tests talk to a RoomService directly, without sockets. Clients handle incoming messages
 * only when Until delivers them, so a test must wait through Until before it looks at a client's
 * state. Directory requests go through the fixture, as the device that was set last.
 */
using System.Net.WebSockets;
using System.Text.Json;
using Orvane.Rooms;

namespace Orvane.Tests;

/// <summary>The room service and the room directory, with clients on real web sockets.</summary>
public sealed class RoomSocketTests : IDisposable
{
    private readonly ServerFixture _server = new(records: ServerFixture.Content);
    private readonly List<RoomClient> _clients = [];
    private readonly WebHost _host;
    private readonly Member _owner;
    private readonly Member _guest;

    public RoomSocketTests()
    {
        // Port 0 lets the system choose a free port. The right side of the swap below is evaluated
        // first, so Address keeps the host's address for the sockets before the server gets the
        // devices' address.
        _host = WebHost.Start(_server.Server, new Uri("http://127.0.0.1:0"));
        // The fixture's devices sign their batches for the default address.
        (Address, _server.Server.Address) = (_server.Server.Address, new Uri(_server.Device.Address));
        (_owner, _guest) = (AddMember(), AddMember());
        _owner.Client.CreateRoom("room", new RoomOptions { PublishesUserIds = true });
        Until(() => _owner.Client.IsInRoom);
        Join(_guest);
    }

    private Uri Address { get; }

    /// <summary>
    /// Closes the clients first, then the host, and last the server that the host uses.
    /// </summary>
    public void Dispose()
    {
        _clients.ForEach(client => client.Disconnect());
        _host.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Identities_come_from_the_account_and_a_wrong_secret_is_refused()
    {
        var user = _server.Server.Players.Single(player => player.User.Id == _owner.UserId).User;
        Assert.Equal(new RoomIdentity(user.Id, user.Code), _guest.Client.Room!.Master!.Identity);

        // The owner's id with the guest's secret. Connect returns on a refusal too, so the result
        // is read from IsConnected.
        var impostor = Connect(new RoomCredentials(_owner.Device.ClientId, _guest.Device.Secret!));
        Assert.False(impostor.IsConnected);
        AssertRelayWorks();
    }

    [Fact]
    public void Messages_sent_just_before_a_disconnect_arrive_in_order()
    {
        var received = new List<int>();
        _guest.Client.Received += (message, _) => received.Add(((ObjectCalled)message).View);
        // The messages grow from 0 to 199 * 25 = 4975 bytes, so both tiny and larger ones are
        // still on their way at the disconnect.
        for (var i = 0; i < 200; i++)
            _owner.Client.Send(new ObjectCalled(i, "Call", [new byte[i * 25]]), Audience.Others);
        _owner.Client.Disconnect();
        // The guest becomes master once the owner's departure has arrived, by which time the
        // messages sent before it must be there.
        Until(() => _guest.Client.IsMaster);
        Assert.Equal(Enumerable.Range(0, 200), received);
    }

    [Theory]
    [InlineData("garbage")]
    [InlineData("oversized message")]
    [InlineData("oversized table")]
    [InlineData("unpacked table")]
    [InlineData("flood")]
    [InlineData("second connection")]
    public void A_misbehaving_client_is_dropped_and_the_others_play_on(string fault)
    {
        var third = AddMember();
        var client = Join(third);
        // The flood is 4000 messages of a permitted size. In the oversized case the payload alone
        // has the maximum size, so the message around it exceeds the limit.
        var (payload, count) = fault == "flood" ? (1000, 4000) : (RoomLimits.MaxMessageBytes, 1);
        switch (fault)
        {
            case "garbage":
                client.Transport!.Send([1, 2, 3]);
                break;
            case "oversized table":
                // Each table is half the limit and would be accepted alone; the keys differ, so
                // together they reach one and a half times the limit.
                for (var i = 0; i < 3; i++)
                    client.SetPlayerProperties(new() { [$"key {i}"] = new byte[RoomLimits.MaxTableBytes / 2] });
                break;
            case "unpacked table":
                // Sent past the client's own methods, because the table has not gone through Pack.
                client.Transport!.Send(client.Wire.WriteMessage(new PlayerProperties(client.Me.Id, new() { ["z"] = new object?[] { 1 } })));
                break;
            case "second connection":
                // The newer connection of the same account wins, and the older one, which is in
                // the room, is dropped.
                Assert.True(Connect(new RoomCredentials(third.Device.ClientId, third.Device.Secret!)).IsConnected);
                break;
            default:
                var message = client.Wire.WriteMessage(new Relay(0, To: 99, new byte[payload]));
                for (var i = 0; i < count; i++)
                    client.Transport!.Send(message);
                break;
        }
        // Waits for both sides: the client notices that it was dropped, and the owner sees two
        // players again.
        Until(() => !client.IsConnected && _owner.Client.Room!.Players.Count == 2);
        AssertRelayWorks();
    }

    /// <summary>
    /// The first row fills the queue by number of messages, the second by bytes.
    /// </summary>
    [Theory]
    [InlineData(1, RoomLimits.MaxQueuedMessages)]
    [InlineData(RoomLimits.MaxMessageBytes, RoomLimits.MaxQueuedBytes / RoomLimits.MaxMessageBytes)]
    public async Task A_socket_that_never_reads_is_closed_when_its_queue_is_full(int size, int count)
    {
        using var socket = WebSocket.CreateFromStream(new StalledStream(), new WebSocketCreationOptions { IsServer = true });
        var pump = new WebSocketPump();
        var running = pump.Run(socket, maxBytes: 100, _ => { });
        // One message can leave the queue for the write that never ends, and one more is needed to
        // exceed the limit, hence two extra.
        for (var i = 0; i < count + 2; i++)
            pump.Send(new byte[size]);
        // Throws if the pump has not ended after a minute, so a pump that waits forever fails the
        // test.
        await running.WaitAsync(TimeSpan.FromSeconds(60));
    }

    [Fact]
    public void Only_the_master_writes_room_properties()
    {
        // Written straight to the transport, to reach the server without passing the client's own
        // methods.
        _guest.Client.Transport!.Send(_guest.Client.Wire.WriteMessage(new RoomProperties(_guest.Client.Wire.Pack(new() { ["h"] = 1.0 }))));
        // A permitted change sent after the forbidden one on the same socket. Once the owner sees
        // it, the server has dealt with the first, and the empty table is a result rather than a
        // delay.
        _guest.Client.SetPlayerProperties(new() { ["later"] = true });
        Until(() => _owner.Client.Room!.Players[1].Properties.ContainsKey("later"));
        Assert.Empty(_owner.Client.Room!.Properties);
    }

    [Fact]
    public void Only_members_change_a_directory_entry()
    {
        var stranger = AddMember();
        Request(_owner, "regist_room", Entry("room"));
        Request(_guest, "join_room", new { name = "room" });
        // The stranger has an account but is not in the room. These requests are answered normally
        // and yet change nothing: the entry remains, with the guest as its only one.
        Request(stranger, "join_room", new { name = "room" });
        Request(stranger, "leave_room", new { name = "room", guest = _guest.UserId });
        Request(stranger, "unregist_room", new { name = "room", only_vacancy = true });
        Request(stranger, "unregist_room", new { name = "room", only_vacancy = false });
        Assert.Equal([("room", 1)], Directory());

        Request(_owner, "leave_room", new { name = "room", guest = _guest.UserId });
        Assert.Equal([("room", 0)], Directory());
        Request(_owner, "unregist_room", new { name = "room", only_vacancy = false });
        Assert.Empty(Directory());
    }

    [Fact]
    public void The_directory_lists_one_live_room_per_host_and_nothing_from_a_refused_batch()
    {
        _server.Device = _owner.Device;
        // The first request is valid, but the unknown path fails the batch, so the entry must not
        // remain.
        Assert.Equal(500, _server.Send(("/battles/regist_room", Entry("room")), ("/no/such/path", null)).Status);
        Assert.Empty(Directory());

        // None of these names belongs to a room that exists, so they must neither be listed nor
        // keep the host from registering the real one.
        for (var i = 0; i < 101; i++)
            Request(_owner, "regist_room", Entry($"imaginary {i}"));
        Request(_owner, "regist_room", Entry("room"));
        Assert.Equal([("room", 0)], Directory());

        _owner.Client.Disconnect();
        // The room lives on under the guest, but its entry named the owner as host and must
        // disappear.
        Until(() => _guest.Client.IsMaster);
        Assert.Empty(Directory());
    }

    [Theory]
    [InlineData("leader_party_id", 999999)]
    [InlineData("leader_evolved_count", 77)]
    [InlineData("leader_evolved_count", -1)]
    [InlineData("learder_level", 0)]
    [InlineData("learder_level", 999)]
    [InlineData("rank", 0)]
    [InlineData("chapter_id", 999999)]
    [InlineData("room_size", 0)]
    public void A_room_that_the_searchers_could_not_show_is_not_listed(string key, int value)
    {
        // Turned into JSON so that a single key can be overwritten. The rest of the entry is
        // valid, so the refusal is due to that value.
        var entry = JsonSerializer.SerializeToNode(Entry("room"))!.AsObject();
        entry[key] = value;
        _server.Device = _owner.Device;
        _server.Refuses("/battles/regist_room", entry);
    }

    [Fact]
    public void The_directory_lists_only_rooms_of_the_searchers_version()
    {
        Request(_owner, "regist_room", Entry("room"));
        // The version belongs to the device, so it applies to the search that follows.
        _guest.Device.Version = "1.0.1";
        _server.Device = _guest.Device;
        Assert.Empty(Directory());
    }

    [Theory]
    [InlineData("1.0.0", true)]
    [InlineData("1.0.1", false)]
    public void A_room_is_joined_only_by_players_of_its_version(string version, bool joins)
    {
        // A service without sockets, with a clock that stands still and a check that accepts each
        // client. Replies come through the callback during Receive, so the result can be read
        // without waiting.
        var service = new RoomService(() => 0, (hello, _) => new RoomIdentity(hello.ClientId, "code"));
        var wire = new Wire();
        var hasJoined = false;
        Send(service.Open(_ => { }, () => { }), new Hello("1.0.0", "host", []), new CreateRoomRequest("den", "", [], [], 2, true, true, true, []));
        Send(
            service.Open(message => hasJoined |= wire.ReadMessage<Message>(message) is RoomEntered, () => { }),
            new Hello(version, "guest", []), new EnterRoom("den", []));
        Assert.Equal(joins, hasJoined);

        void Send(RoomPeer peer, params Message[] messages) =>
            Array.ForEach(messages, message => service.Receive(peer, wire.WriteMessage(message)));
    }

    [Fact]
    public void A_room_name_that_begins_with_a_players_id_is_kept_for_that_player()
    {
        var (thief, host) = (AddMember(), AddMember());
        var open = $"{host.UserId}_Open";
        // The elements are evaluated in order, so the thief tries both names before the host does.
        // The refused attempts must not leave the name taken.
        Assert.Equal([false, false, true], [IsCreated(thief, host.UserId), IsCreated(thief, open), IsCreated(host, open)]);

        bool IsCreated(Member member, string name)
        {
            member.Client.CreateRoom(name, new RoomOptions { IsVisible = false });
            // Not busy means that the request was answered, whether with a room or a refusal.
            Until(() => !member.Client.IsBusy);
            return member.Client.IsInRoom;
        }
    }

    [Fact]
    public void Entering_a_lobby_again_and_again_sends_its_list_once_a_tick()
    {
        var lists = 0;
        var service = new RoomService(() => 0, (_, _) => new RoomIdentity("id", "code"));
        var wire = new Wire();
        var peer = service.Open(message => lists += wire.ReadMessage<Message>(message) is LobbyRooms ? 1 : 0, () => { });
        service.Receive(peer, wire.WriteMessage(new Hello("1", "client", [])));
        for (var i = 0; i < 1000; i++)
            service.Receive(peer, wire.WriteMessage(new EnterLobby("Normal1")));
        // The first entry is answered at once, and the other 999 add no list of their own. Two
        // ticks bring the total to 2, so the second list is not sent again.
        Assert.Equal(1, lists);
        service.Tick();
        service.Tick();
        Assert.Equal(2, lists);
    }

    [Fact]
    public void A_guest_who_registers_the_room_first_does_not_block_its_host()
    {
        // This entry has the same name but gives the guest as host. The owner's entry must still
        // be listed afterwards.
        Request(_guest, "regist_room", Entry("room", _guest));
        Request(_owner, "regist_room", Entry("room"));
        Assert.Equal([("room", 0)], Directory());
    }

    /// <summary>
    /// A valid entry for the directory, hosted by the owner unless another member is given. The
    /// property names are the keys of the request and must keep their spelling.
    /// </summary>
    private object Entry(string name, Member? host = null) => new
    {
        name,
        rank = 1,
        leader_name = "ミナト",
        learder_level = 1,
        leader_party_id = 1,
        leader_evolved_count = 0,
        room_size = 2,
        chapter_id = 1,
        stage_id = 1,
        difficulty = 0,
        host = (host ?? _owner).UserId,
        guests = Array.Empty<string>(),
        lobby = "Normal1",
    };

    /// <summary>
    /// Searches with all filters open, as the fixture's current device, and returns the name and
    /// number of guests of each room. Inside this class the name hides System.IO.Directory.
    /// </summary>
    private (string, int)[] Directory() =>
    [
        .. _server.Get("/battles/find_room", new { difficulties = new[] { true }, room_size_types = new[] { true, true, true } })
            .GetProperty("rooms").EnumerateArray()
            .Select(room => (room.GetProperty("name").GetString()!, room.GetProperty("guest_count").GetInt32())),
    ];

    private void Request(Member member, string path, object parameters)
    {
        // The device stays set after the request, so a later call of Directory searches as this
        // member.
        _server.Device = member.Device;
        _server.Get("/battles/" + path, parameters);
    }

    private void AssertRelayWorks()
    {
        // Sends a message from the owner to the guest and checks whom the service names as its
        // sender. This shows that the room still works after a fault.
        RoomPlayer? sender = null;
        _guest.Client.Received += (_, from) => sender = from;
        _owner.Client.Send(new ObjectDestroyed(1), Audience.Others);
        Until(() => sender is not null);
        Assert.Equal(_owner.UserId, sender!.UserId);
    }

    private Member AddMember()
    {
        var device = _server.SignUp();
        return new Member(device, Connect(new RoomCredentials(device.ClientId, device.Secret!)));
    }

    /// <summary>The clients' clock stands still, so a slow machine cannot make them time out.</summary>
    private RoomClient Connect(RoomCredentials credentials)
    {
        var client = new RoomClient(() => 0, new WebSocketTransport(Address));
        // Must be added before the wait, since Until delivers only to clients in this list.
        _clients.Add(client);
        client.Connect("1", credentials);
        Until(() => !client.IsBusy);
        return client;
    }

    private RoomClient Join(Member member)
    {
        // Counted before joining, because the wait covers the owner's view too: tests use it right
        // afterwards.
        var count = _owner.Client.Room!.Players.Count;
        member.Client.JoinRoom("room");
        Until(() => member.Client.IsInRoom && _owner.Client.Room.Players.Count > count);
        return member.Client;
    }

    /// <summary>
    /// Delivers the waiting messages of all clients on the calling thread before each check, so
    /// event handlers run there and need no locks. The test fails if the condition is not met
    /// within a minute.
    /// </summary>
    private void Until(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            _clients.ForEach(client => client.Deliver());
            return condition();
        },
        TimeSpan.FromSeconds(60)));

    private sealed record Member(Device Device, RoomClient Client)
    {
        public string UserId => Client.Me.UserId;
    }

    /// <summary>A connection whose reads and writes wait until it is disposed.</summary>
    private sealed class StalledStream : MemoryStream
    {
        private readonly TaskCompletionSource<int> _never = new();

        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default) => new(_never.Task);

        public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default) =>
            new(_never.Task);

        protected override void Dispose(bool disposing)
        {
            // Ends the waiting reads and writes with an error. The Try form allows Dispose to run
            // more than once.
            _never.TrySetException(new IOException());
            base.Dispose(disposing);
        }
    }
}
