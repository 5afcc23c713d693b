/*
 * Exercises rooms, messages and shared objects in one game with no server, using the client's
 * offline mode. The constructor adds the NetplayManager that the tests reach through Instance, and
 * EnterRoom then switches the client offline and creates a room. Creation and messages to oneself
 * complete inside the call, so most checks follow directly without advancing time. Dispose closes
 * the game after each test.
 */
using System.Numerics;

namespace Orvane.Tests;

public sealed class OfflineRoomTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so the game is already open when the
    /// manager's object is created.
    /// </summary>
    private readonly TestGame _test = ToyGame.Open();

    public OfflineRoomTests()
    {
        new GameObject("rooms").Add<NetplayManager>();
    }

    public void Dispose() => _test.Dispose();

    [Fact]
    public void An_offline_room_is_created_at_once_with_the_player_as_master()
    {
        var client = Netplay.Client;
        // Nullable, so that a callback that never ran is told apart from a failure: Assert.False
        // rejects null.
        bool? joined = null;
        NetplayManager.Instance!.CreateRoom(new Dictionary<string, object?>(), 3, success => joined = success);
        // The client is neither connected nor offline yet, so creation fails at once and the
        // player has no index.
        Assert.False(joined);
        Assert.Equal(-1, NetplayUtil.PlayerIndex);

        client.IsOffline = true;
        // Five seconds pass before the room exists. The room clock must later read 2, not 7.
        _test.Run(5);
        NetplayManager.Instance.CreateRoom(new Dictionary<string, object?> { ["k"] = 2 }, 3, success => joined = success);
        Assert.True(joined);
        Assert.True(client.IsMaster);
        Assert.False(client.IsConnected);
        Assert.Equal(0, NetplayUtil.PlayerIndex);
        Assert.Equal(2, NetplayPropertyUtil.RoomCustomProperties!["k"]);

        // Room time starts when the room is created and ignores the game's time scale.
        _test.Game.Time.Scale = 0;
        _test.Run(2);
        Assert.Equal(2, client.Time, 0.05);
    }

    [Fact]
    public void Offline_messages_to_all_run_synchronously_and_messages_to_others_are_dropped()
    {
        EnterRoom();
        var bus = NetplayMessageManager.Instance;
        var heard = new List<object?>();
        var owner = new GameObject("owner");
        bus.SetReceivedEvent(MessageKey.BombHitBonus, owner, values => heard.Add(values[0]));
        // All includes the sender, and an offline player is also the master, so 1 and 2 are heard.
        // The plain ServeQueue addresses others, so 3 goes nowhere.
        bus.ServeQueueTo(Audience.All, MessageKey.BombHitBonus, 1);
        bus.ServeQueueTo(Audience.Master, MessageKey.BombHitBonus, 2);
        bus.ServeQueue(MessageKey.BombHitBonus, 3);
        Assert.Equal([1, 2], heard);

        // Destroying the owner ends its subscription. The 4 is neither heard nor left in the
        // queue.
        owner.Destroy();
        bus.ServeQueueTo(Audience.All, MessageKey.BombHitBonus, 4);
        Assert.Equal([1, 2], heard);
        Assert.Null(bus.PopQueue(MessageKey.BombHitBonus));
    }

    [Fact]
    public void Without_a_handler_queue_messages_are_queued_and_property_messages_keep_the_last_value()
    {
        EnterRoom();
        var bus = NetplayMessageManager.Instance;
        bus.ServeQueueTo(Audience.All, MessageKey.DestroyShot, "first");
        bus.ServeQueueTo(Audience.All, MessageKey.DestroyShot, "second");
        // Messages come out in the order they were sent, and a pop from the empty queue gives
        // null.
        Assert.Equal(["first", "second", null], Enumerable.Range(0, 3).Select(_ => bus.PopQueue(MessageKey.DestroyShot)?[0]).ToArray());

        bus.ServePropertyTo(Audience.All, MessageKey.ChargeSkill, 1);
        bus.ServePropertyTo(Audience.All, MessageKey.ChargeSkill, 2);
        // The second value has replaced the first. GetProperty leaves it in place, while
        // PopProperty takes it away, so the next pop finds nothing.
        Assert.Equal(2, bus.GetProperty(MessageKey.ChargeSkill)![0]);
        Assert.Equal(2, bus.PopProperty(MessageKey.ChargeSkill)![0]);
        Assert.Null(bus.PopProperty(MessageKey.ChargeSkill));
    }

    [Fact]
    public void A_shared_object_gets_its_instantiation_data_and_accepts_only_valid_remote_calls()
    {
        // Outside a room nothing can be shared, and the result is null.
        Assert.Null(Netplay.Objects.Instantiate("NetplayViews/Toy", Vector3.Zero, Quaternion.Identity));
        EnterRoom();
        var toy = Netplay.Objects.Instantiate("NetplayViews/Toy", new(1, 2, 0), Quaternion.Identity, 5, new Vector2(3, 4))!.Get<Toy>()!;
        Assert.Equal((5, new Vector3(1, 2, 0)), toy.InitialState);
        Assert.True(toy.NetplayView.IsMine);
        Assert.Same(toy.NetplayView, Netplay.Objects.Find(toy.NetplayView.ViewId));

        toy.NetplayView.Call("Grow", Audience.All, 2);
        // Messages to others are dropped offline, so the size stays 2 and does not become 12.
        toy.NetplayView.Call("Grow", Audience.Others, 10);
        Assert.Equal(2, toy.Size);
        // A wrong argument type and a method that may not be called remotely are each logged as
        // one error, and neither throws.
        toy.NetplayView.Call("Grow", Audience.All, "much");
        toy.NetplayView.Call("Secret", Audience.All);
        Assert.Equal(2, _test.Errors.Count);
        _test.Errors.Clear();
        // A value that cannot be sent is the caller's mistake and throws at once, unlike the two
        // calls above.
        Assert.Throws<ArgumentException>(() => toy.NetplayView.Call("Grow", Audience.All, this));

        Netplay.Objects.Destroy(toy.NetplayView);
        Assert.False(toy.IsAlive());
    }

    [Fact]
    public void A_new_room_keeps_no_objects_from_the_previous_one()
    {
        EnterRoom();
        var toy = Netplay.Objects.Instantiate("NetplayViews/Toy", Vector3.Zero, Quaternion.Identity, 5, null)!;
        var id = toy.Get<NetplayView>()!.ViewId;
        // Entering again replaces the room and destroys its objects. The new object must get
        // another id, so that a message naming the old one cannot reach it.
        EnterRoom();
        Assert.False(toy.IsAlive());
        Assert.NotEqual(
            id, Netplay.Objects.Instantiate("NetplayViews/Toy", Vector3.Zero, Quaternion.Identity, 5, null)!.Get<NetplayView>()!.ViewId);

        // The scene's builder adds a manager each time it runs, and Reload runs it again. Exactly
        // one may remain, and one message must then reach the handler once.
        _test.Game.Scene.Load(() => new GameObject("rooms").Add<NetplayManager>());
        _test.Game.Scene.Reload();
        _test.Step(2);
        Assert.Single(_test.Game.Scene.Root.AllInChildren<NetplayManager>());
        var heard = 0;
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.HitStop, null, _ => heard++);
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.HitStop);
        Assert.Equal(1, heard);
    }

    /// <summary>
    /// Needs a NetplayManager in the scene. Passing Assert.True as the callback makes the test fail
    /// if the room is not created.
    /// </summary>
    private static void EnterRoom()
    {
        Netplay.Client.IsOffline = true;
        NetplayManager.Instance!.CreateRoom(new Dictionary<string, object?>(), 3, Assert.True);
    }
}
