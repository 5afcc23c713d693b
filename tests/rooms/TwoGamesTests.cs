using System.Numerics;

namespace Orvane.Tests;

/// <summary>Several games sharing a room over delayed connections.</summary>
public sealed class TwoGamesTests() : RoomTest(ToyGame.Open)
{
    [Fact]
    public void Objects_and_calls_are_replicated_in_order()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", new() { ["k"] = 2 });
        guest.Join("room");

        var toy = host.Do(() => Netplay.Objects.Instantiate("NetplayViews/Toy", new(1, 2, 0), Quaternion.Identity, 7, null)!.Get<Toy>()!);
        host.Do(() =>
        {
            toy.NetplayView.Call("Grow", Audience.All, 1);
            toy.NetplayView.Call("Grow", Audience.Others, 10);
        });
        Assert.Equal(1, toy.Size);
        Assert.Null(Find(guest, toy));
        Run(0.5);
        var copy = Find(guest, toy)!;
        Assert.Equal((7, new Vector3(1, 2, 0)), copy.InitialState);
        Assert.Equal(11, copy.Size);
        Assert.False(guest.Do(() => copy.NetplayView.IsMine));
        Assert.Equal(host.Do(() => Netplay.Client.Time), guest.Do(() => Netplay.Client.Time), 0.15);
    }

    [Fact]
    public void The_new_master_inherits_a_leavers_objects_and_sends_them_to_late_joiners()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", []);
        var toy = host.Do(() => Netplay.Objects.Instantiate("NetplayViews/Toy", default, Quaternion.Identity, 7, null)!.Get<Toy>()!);
        guest.Join("room");
        Run(0.5);
        var copy = Find(guest, toy)!;

        var switched = 0;
        guest.Do(() => NetplayManager.Instance!.onMasterClientSwitched = player => switched = player.Id);
        host.Transport.Close();
        Run(0.5);
        Assert.Equal(2, switched);
        Assert.True(guest.Do(() => copy.IsAlive() && copy.NetplayView.IsMine && Netplay.Client.IsMaster));
        Assert.False(host.Do(() => toy.NetplayView.IsMine));

        var late = AddPlayer();
        late.Join("room");
        Run(0.5);
        Assert.NotNull(Find(late, toy));
    }

    [Fact]
    public void A_flood_of_objects_from_the_master_or_a_guest_is_cut_and_room_is_made_by_destroying_them()
    {
        var players = new[] { AddPlayer(), AddPlayer() };
        players[0].Create("room", []);
        players[1].Join("room");
        for (var sender = 0; sender < 2; sender++)
        {
            var (own, other) = (players[sender], players[1 - sender]);
            var toys = own.Do(() => Enumerable.Range(0, 1000).Select(_ => AddToy()).ToArray());
            Run(0.5);
            Assert.InRange(toys.Count(toy => Find(other, toy) is not null), 100, 250);
            own.Do(() => Array.ForEach(toys, toy => Netplay.Objects.Destroy(toy.NetplayView)));
            Run(0.5);
            var late = own.Do(AddToy);
            Run(0.5);
            Assert.NotNull(Find(other, late));
        }

        static Toy AddToy() => Netplay.Objects.Instantiate("NetplayViews/Toy", default, Quaternion.Identity, 7, null)!.Get<Toy>()!;
    }

    [Fact]
    public void A_master_only_message_from_a_guest_is_dropped()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", []);
        guest.Join("room");
        var heard = new List<object?>();
        foreach (var seat in Players)
            seat.Do(() => NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.StartClock, null, values => heard.Add(values[1])));
        host.Do(() => NetplayMessageManager.Instance.ServeQueueTo(Audience.All, MessageKey.StartClock, 0f, 1));
        guest.Do(() => NetplayMessageManager.Instance.ServeQueue(MessageKey.StartClock, 0f, 2));
        Run(0.5);
        Assert.Equal([1, 1], heard);
    }

    [Fact]
    public void A_guest_cannot_close_the_room()
    {
        var (host, guest, third) = (AddPlayer(), AddPlayer(), AddPlayer());
        host.Create("room", []);
        guest.Join("room");
        guest.Do(() => NetplayManager.Instance!.RoomIsOpen = false);
        Run(0.5);
        Assert.True(third.Wait(done => NetplayManager.Instance!.JoinRoom("room", done)));
    }

    [Fact]
    public void A_search_joins_the_fullest_open_matching_room()
    {
        var seats = Enumerable.Range(0, 6).Select(_ => AddPlayer()).ToArray();
        seats[0].Create("wrong", new() { ["k"] = 1 });
        seats[1].Create("one player", new() { ["k"] = 2 });
        seats[4].Create("two players", new() { ["k"] = 2 });
        seats[5].Join("two players");
        seats[2].Create("closed", new() { ["k"] = 2 });
        seats[2].Do(() => NetplayManager.Instance!.RoomIsOpen = false);
        var found = seats[3].Wait(done => NetplayManager.Instance!.JoinRoom(new Dictionary<string, object?> { ["k"] = 2 }, 5, done));
        Assert.True(found);
        Assert.Equal("two players", seats[3].Do(() => Netplay.Client.Room!.Name));

        var other = AddPlayer();
        Assert.False(other.Wait(done => NetplayManager.Instance!.JoinRoom(new Dictionary<string, object?> { ["k"] = 3 }, 0, done)));
        Assert.False(other.Wait(done => NetplayManager.Instance!.JoinRoom("closed", done)));
    }

    [Fact]
    public void A_lost_connection_is_reported_once_and_reconnecting_works()
    {
        var host = AddPlayer();
        host.Create("room", []);
        var fails = 0;
        host.Do(() => NetplayManager.Instance!.onConnectionFail = () => fails++);
        host.Transport.Close();
        Run(0.2);
        Assert.Equal(1, fails);
        Assert.False(host.Do(() => Netplay.Client.IsInRoom));
        Assert.True(host.Wait(done => NetplayManager.Instance!.Connect(done)));
        Assert.True(host.Wait(done => NetplayManager.Instance!.Disconnect(done)));
        Assert.Equal(1, fails);
    }

    private static Toy? Find(TestPlayer seat, Toy toy) => seat.Do(() => Netplay.Objects.Find(toy.NetplayView.ViewId)?.Object.Get<Toy>());
}
