/*
 * Plays shared battles to the point where somebody leaves, is removed or never arrives, and checks
 * what the remaining players see. Input takes a sequence of hand actions that is played while the
 * match runs, so each tap is followed by a Run or RunUntil before its effect is read. A member's
 * Result stays null until its battle has ended for that member, which the tests use as the sign
 * that it got out.
 */
using Orvane.Battles;

namespace Orvane.Tests;

/// <summary>The ways out of a shared battle that the others go on with, or that never began.</summary>
public sealed class LeavingTests
{
    /// <summary>
    /// Part of the dialog text saying that the connection was lost; Shows looks for it on the
    /// screen.
    /// </summary>
    private const string ConnectionDialog = "通信が切れたため";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_leaves_by_the_back_key_and_the_others_play_on(bool isPaused)
    {
        // Three players share the six slots in pairs, and the leaver holds 4 and 5. That is why
        // the host's slots read 110011 at the end.
        using var match = new RoomMatch(players: 3).StartPlaying();
        var leaver = match.Members[2];
        if (isPaused)
            match.Host.Do(() => Battle.Instance.OnPressPause());
        match.Run(1.5);
        leaver.Input = leaver.Test.Hand.Back().GetEnumerator();
        match.Run(1.5);
        // The back key has only opened the question so far. Asking must neither pause a running
        // battle nor resume a paused one.
        Assert.All(match.Each(() => Battle.Instance.IsPause), isPause => Assert.Equal(isPaused, isPause));

        leaver.Input = leaver.Test.Hand.Tap("YesBtn").GetEnumerator();
        match.RunUntil(() => leaver.Result is not null);
        // In the paused case the host closes its pause by the back key, so both cases end in a
        // running battle.
        if (isPaused)
            match.Host.Input = match.Host.Test.Hand.Back().GetEnumerator();
        match.Run(1.5);
        Assert.All(match.Members.Take(2), member => Assert.True(member.Do(() => Battle.Instance is { IsPlay: true, IsPause: false })));
        // The host has taken over the last two slots.
        Assert.Equal("110011", match.Host.Do(() => string.Concat(Battle.Instance.DuverePanel.Units.Select(unit => unit.Authorized ? 1 : 0))));
    }

    [Fact]
    public void A_guest_who_is_still_asked_whether_to_leave_when_the_battle_is_won_keeps_the_victory()
    {
        using var match = new RoomMatch(players: 2).StartPlaying();
        var guest = match.Members[1];
        guest.Input = guest.Test.Hand.Back().GetEnumerator();
        match.Run(1.5);
        // The victory arrives while the question is still open. The later Yes must then not count
        // as leaving, hence HasLeftOthers is false.
        match.Host.Do(() => Battle.Instance.FinishBattle(success: true, forceQuit: false, isIgnoreOver: false));
        match.Run(0.5);
        guest.Input = guest.Test.Hand.Tap("YesBtn").GetEnumerator();
        match.RunUntil(() => match.Members.All(member => member.Result is { sharedProperty.success: true, HasLeftOthers: false }), seconds: 30);
    }

    [Fact]
    public void A_guest_whom_the_host_removes_reads_that_the_connection_is_lost()
    {
        using var match = new RoomMatch(players: 2).StartPlaying();
        var guest = match.Members[1];
        // The host stands at index 0 of Players, so index 1 is the guest.
        match.Host.Do(() => Netplay.Client.RemovePlayer(Netplay.Client.Room!.Players[1]));
        match.RunUntil(() => guest.Do(() => guest.Test.Shows(ConnectionDialog)), seconds: 2);
        match.Run(0.5);
        guest.Input = guest.Test.Hand.Tap("OkCloseBtn").GetEnumerator();
        match.RunUntil(() => guest.Result is not null);
    }

    [Fact]
    public void A_guest_whose_host_leaves_while_the_battle_loads_gets_the_connection_dialog()
    {
        using var match = new RoomMatch(players: 2);
        var guest = match.Members[1];
        match.Start();
        // After 0.3 seconds the battle is still loading, so the loss falls into the loading stage.
        match.Run(0.3);
        match.Host.Launch!.Stop();
        match.Host.Transport.Close();

        match.RunUntil(() => guest.Do(() => guest.Test.Shows(ConnectionDialog)), seconds: 4);
        match.Run(0.5);
        guest.Input = guest.Test.Hand.Tap("OkCloseBtn").GetEnumerator();
        match.RunUntil(() => guest.Result is not null);
        match.Run(0.5);
        // The player's name on the screen shows that the guest is back outside the battle and not
        // stuck behind the dialog.
        Assert.True(guest.Do(() => guest.Test.Shows(GameData.Instance.Player.Name)), guest.ToString());
    }

    [Fact]
    public void A_host_whose_guest_never_gets_ready_can_play_the_paid_battle_alone()
    {
        using var match = new RoomMatch(players: 2);
        var start = match.Time;
        match.Start();
        match.Run(0.3);
        // Only the guest's launch stops; its transport stays open. The host therefore has to give
        // up by its own waiting time, measured from before Start and expected between 29 and 33
        // seconds.
        match.Members[1].Launch!.Stop();
        var host = match.Host;
        match.RunUntil(() => host.Do(() => host.Test.Shows(ConnectionDialog)), seconds: 33);
        Assert.InRange(match.Time - start, 29, 33);
        match.Run(0.5);
        host.Input = host.Test.Hand.Tap("OkCloseBtn").GetEnumerator();
        // This text asks whether to resume the battle. Accepting it has to lead the host into a
        // running battle on its own.
        match.RunUntil(() => host.Do(() => host.Test.Shows("バトルを再開しますか")));
        match.Run(0.5);
        host.Input = host.Test.Hand.Tap("YesBtn").GetEnumerator();
        match.RunUntil(() => host.Do(() => Battle.HasInstance && Battle.Instance.IsPlay));
    }
}
