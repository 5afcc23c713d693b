/*
 * Drives a host and its guests through creating, joining and losing rooms, and checks who is let
 * in and what stays behind. AddPlayer makes each participant, and Do runs a lambda as that
 * participant, so statics such as Netplay.Client and NetplayManager.Instance mean its own copies.
 * Run advances the common time in seconds, which lets messages arrive, so a check on another
 * player's view follows a Run. Several of these waits are chosen to fall just before or just after
 * a time limit.
 */
namespace Orvane.Tests;

/// <summary>Who can see and enter a room, and what a connection leaves behind.</summary>
public sealed class AdmissionTests() : RoomTest(ToyGame.Open)
{
    private const string Password = "nya ko";

    /// <summary>
    /// U+3000 is the full-width space: that row expects it to match the plain space in Password. An
    /// empty attempt counts as a wrong one.
    /// </summary>
    [Theory]
    [InlineData(Password, true)]
    [InlineData("nya\u3000ko", true)]
    [InlineData("wanwan", false)]
    [InlineData("", false)]
    public void The_host_turns_away_a_wrong_password_and_no_guest_learns_the_right_one(string attempt, bool stays)
    {
        var (host, witness, guest) = (AddPlayer(), AddPlayer(), AddPlayer());
        var room = new RoomProperty { RoomType = RoomType.Private, Secret = Password };
        host.Create("room", room.GetProperties());
        Run(0.2);
        Assert.Equal("", guest.Do(() => RoomProperty.GetSecret(Netplay.Client.ListedRooms.Single().Properties)));
        witness.Join("room", Password);

        var isTurnedAway = false;
        // Set before the join, so that a Kick arriving at any time after it raises the flag.
        guest.Do(() => NetplayMessageManager.Instance.SetReceivedEvent(MessageKey.Kick, null, _ => isTurnedAway = true));
        guest.Join("room", attempt);
        // Writes the room's properties again, secret included, after the room exists; the later
        // check on the witness shows that this path does not publish it either.
        host.Do(room.SetProperties);
        Run(0.5);
        Assert.Equal((!stays, stays), (isTurnedAway, guest.Do(() => Netplay.Client.IsInRoom)));
        // Goes past the five seconds after which a player without admission is removed. An
        // accepted guest must still count then, giving 3 with host and witness, and 2 otherwise.
        Run(6);
        Assert.Equal(stays ? 3 : 2, host.Do(() => Netplay.Client.Room!.Players.Count(NetplayManager.Instance!.Admission.IsAdmitted)));
        Assert.Equal("", witness.Do(() => RoomProperty.GetSecret(Netplay.Client.Room!.Properties)));
        // An attempt kept here would mean that a guest's password had travelled to another guest.
        Assert.Null(witness.Do(() => NetplayMessageManager.Instance.GetProperty(MessageKey.PasswordAttempt)));
    }

    [Fact]
    public void A_player_who_sends_no_password_is_not_admitted_and_is_removed_after_five_seconds()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", new RoomProperty { RoomType = RoomType.Private, Secret = Password }.GetProperties());
        // Joins through the client itself instead of the Join helper, which takes the password, so
        // the host receives no attempt.
        guest.Do(() => Netplay.Client.JoinRoom("room"));
        // 4.8 seconds is just inside the limit: the guest still stands at index 1, after the host,
        // but unadmitted. The next 0.6 seconds pass the limit.
        Run(4.8);
        Assert.False(host.Do(() => NetplayManager.Instance!.Admission.IsAdmitted(Netplay.Client.Room!.Players[1])));
        Run(0.6);
        Assert.False(guest.Do(() => Netplay.Client.IsInRoom));
    }

    [Fact]
    public void An_invitation_room_is_unlisted_and_its_host_is_recognised_by_the_verified_code()
    {
        var (first, impostor, invited) = (AddPlayer(), AddPlayer(), AddPlayer());
        var code = invited.Do(() => Netplay.Client.Me.Identity.Code);
        first.Create("room", new RoomProperty { RoomType = RoomType.Close, MasterCode = code }.GetProperties());
        Run(0.2);
        Assert.Empty(impostor.Do(() => Netplay.Client.ListedRooms));

        // The impostor only claims the code as a player property of its own. In order of joining,
        // the expected flags are host, impostor, invited, so the claim must not count.
        impostor.Do(() => NetplayPropertyUtil.SetPlayerCustomProperty(PlayerProperty.KeyCode, code));
        impostor.Join("room");
        invited.Join("room");
        Assert.Equal([false, false, true], first.Do(() => Netplay.Client.Room!.Players.Select(NetplayUtil.IsDesignatedHost).ToArray()));
    }

    [Fact]
    public void A_message_sent_from_the_player_entered_hook_reaches_the_newcomer()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", []);
        // The hook runs as the player enters, so TurnAway sends its Kick at the earliest moment.
        // The guest sets no handler, which leaves the message readable through GetProperty.
        host.Do(() => NetplayManager.Instance!.onNetplayPlayerConnected = RoomAdmission.TurnAway);
        guest.Join("room");
        Run(0.5);
        Assert.NotNull(guest.Do(() => NetplayMessageManager.Instance.GetProperty(MessageKey.Kick)));
    }

    [Fact]
    public void The_ready_flag_of_a_solo_battle_is_not_carried_into_the_next_room()
    {
        var player = AddPlayer();
        Assert.True(player.Wait(done => NetplayManager.Instance!.Disconnect(done)));
        player.Do(() =>
        {
            Netplay.Client.IsOffline = true;
            NetplayManager.Instance!.CreateRoom(new Dictionary<string, object?>(), 3, Assert.True);
            NetplayPropertyUtil.SetPlayerCustomProperty(PlayerProperty.KeyIsReady, true);
        });
        Assert.True(player.Wait(done => NetplayManager.Instance!.Connect(done)));
        Assert.Empty(player.Do(() => NetplayPropertyUtil.PlayerCustomProperties));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_connection_that_fails_during_an_operation_completes_it_at_once_without_the_hook(bool isConnecting)
    {
        var player = AddPlayer();
        if (isConnecting)
            player.Wait(done => NetplayManager.Instance!.Disconnect(done));
        player.Do(() => NetplayManager.Instance!.onConnectionFail = () => Assert.Fail("The hook would show a second dialog."));
        // Close follows in the same lambda, while the operation is still pending. Wait returns
        // what done was given, so false means that the failure was reported there and the hook was
        // not needed.
        Assert.False(player.Wait(done =>
        {
            if (isConnecting)
                NetplayManager.Instance!.Connect(done);
            else
                NetplayManager.Instance!.JoinRoom("room", done);
            player.Transport.Close();
        }));
    }

    [Fact]
    public void Both_ends_give_up_a_silent_connection()
    {
        var (host, guest) = (AddPlayer(), AddPlayer());
        host.Create("room", []);
        guest.Join("room");
        // Twenty quiet seconds on a working connection must not count against it. After the cut,
        // both ends still hold on at 13 seconds and have both given up at 16.
        Run(20);
        guest.Transport.IsCut = true;
        Run(13);
        Assert.Equal((2, true), State());
        Run(3);
        Assert.Equal((1, false), State());

        (int, bool) State() => (host.Do(() => Netplay.Client.Room!.Players.Count), guest.Do(() => Netplay.Client.IsConnected));
    }
}
