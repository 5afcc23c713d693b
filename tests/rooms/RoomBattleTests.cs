/*
 * Runs whole battles and room requests between several simulated players who share one match
 * clock. A RoomMatch holds the members; Start begins loading, StartPlaying goes on until the
 * battle runs, and Do or Each evaluates a lambda as one or more members, so the static Battle and
 * Messages change with whoever is running. Run, RunUntil and hand inputs move everyone forward
 * together. The tests follow a battle from loading through play, pause and defeat to victory, and
 * disturb it on the way with lost players, forged messages and skipped time.
 */
using System.Numerics;
using System.Reflection;
using Orvane.Battles;
using Orvane.Users;

namespace Orvane.Tests;

/// <summary>Real battles between signed-in players.</summary>
public sealed class RoomBattleTests
{
    private static Battle Battle => Battle.Instance;
    private static NetplayMessageManager Messages => NetplayMessageManager.Instance;

    /// <summary>bench/rooms plays fifty seeds. In seed 7, the second of three players drops out before the victory.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    [InlineData(15)]
    public void A_seeded_battle_over_a_slow_network_ends_the_same_for_everyone(int seed) => new RoomTrial(seed).Run();

    [Fact]
    public void A_cut_in_that_arrives_as_the_battle_closes_is_ignored()
    {
        using var match = new RoomMatch(2).StartPlaying();
        var guest = match.Members[1];
        // The cut-in is inactive while nothing plays, so the search has to include inactive
        // objects. It is fetched before the battle closes.
        var cutIn = guest.Do(() => Battle.Object.InChildren<CutIn>(includeInactive: true)!);

        // The guest's battle closes first and the host sends afterwards, so the message meets a
        // battle that is already going away.
        guest.Do(() => Battle.Controller.OnDisappear());
        match.Host.Do(() => Battle.PlaySkillCutIn(slot: 0, completed: () => { }));
        match.Run(0.5);

        Assert.False(cutIn.IsPlaying);
    }

    [Fact]
    public void A_restart_abandons_a_join_that_is_under_way()
    {
        using var match = new RoomMatch(2);
        var (guest, isConnected, isAnswered) = (match.Members[1], false, false);
        guest.Do(() => NetplayManager.Instance!.Connect(success => isConnected = success));
        match.RunUntil(() => isConnected);
        // Joining and restarting happen in one lambda, with no time between them for an answer. A
        // callback after the restart would reach code that belongs to the abandoned game.
        guest.Do(() =>
        {
            NetplayManager.Instance!.JoinRoom(RoomMatch.RoomName, _ => isAnswered = true);
            Commons.AppController.RestartApplication(cacheClear: false);
        });
        match.Run(2);
        Assert.False(isAnswered);
        Assert.False(guest.Do(() => Netplay.Client.IsConnected));
    }

    [Fact]
    public void A_player_lost_while_loading_shifts_nobody_and_the_host_takes_over_the_slots()
    {
        using var match = new RoomMatch(players: 3);
        match.Start();
        match.Run(0.3);
        // Closes the connection and also stops stepping this member, as if its game had ended.
        // Each then skips it, so the expected arrays below have two entries for three members.
        match.Members[1].Transport.Close();
        match.Members[1].IsRunning = false;
        match.RunUntil(() => match.All(() => Battle.HasInstance && Battle.IsPlay));

        // The slots keep the pairs of a three-player battle. The host adds the lost player's 2 and
        // 3 to its own, while the last player stays on 4 and 5.
        Assert.Equal(
            ["0 1 2 3", "4 5"],
            match.Each(() => string.Join(' ', Enumerable.Range(0, 6).Where(slot => Battle.DuverePanel.Units[slot].Authorized))));
        // The launchers keep their places too: the host's stands at the centre and the last
        // player's to the right.
        Assert.Equal([0, 1], match.Each(() => Math.Sign(Battle.UnitSpawner!.Object.Position.X)));
    }

    [Fact]
    public void The_mark_of_ones_own_launcher_follows_the_pull()
    {
        using var match = new RoomMatch(players: 2).StartPlaying();
        var launcher = match.Host.Do(() => Battle.UnitSpawner!);
        var ball = launcher.Ball.Object;
        var rest = ball.Position;
        // A full pull has to move the ball down by more than one unit, and the mark must sit
        // exactly on the ball.
        match.Host.Do(() => launcher.SetNormalizedLength(1));
        match.Run(0.1);
        Assert.True(ball.Position.Y < rest.Y - 1);
        Assert.True(launcher.MultiYourBallEffect.Object.IsActive);
        Assert.Equal(ball.Position, launcher.MultiYourBallEffect.Object.Position);
    }

    [Fact]
    public void The_first_wave_is_announced_once_to_everyone()
    {
        using var match = new RoomMatch(players: 2);
        match.Start();
        var (banners, wereShown) = (new[] { 0, 0 }, new[] { false, false });
        // The condition is evaluated again and again, so it can watch the screens while waiting. A
        // banner counts only when it turns from hidden to shown: hidden, shown, shown, hidden adds
        // 1.
        match.RunUntil(() =>
        {
            var areShown = match.Each(() => Battle.HasInstance && Battle.Object.InChildren<WaveWindow>() is not null);
            for (var i = 0; i < banners.Length; i++)
                banners[i] += areShown[i] && !wereShown[i] ? 1 : 0;
            wereShown = areShown;
            return match.All(() => Battle.HasInstance && Battle.IsPlay);
        });
        Assert.Equal([1, 1], banners);
    }

    [Fact]
    public void A_launcher_is_mirrored_sends_nothing_at_rest_and_goes_with_its_player()
    {
        using var match = new RoomMatch(players: 2).StartPlaying();
        var guest = match.Members[1];
        // The view id is the same for everyone, so the host can use it to find its own copy of the
        // guest's launcher.
        var viewId = guest.Do(() => Battle.UnitSpawner!.NetplayView.ViewId);
        var mirror = match.Host.Do(() => Netplay.Objects.Find(viewId)!.Object.Get<UnitSpawner>()!);
        guest.Do(() =>
        {
            Battle.DuverePanel.OnPressUnitButton(4);
            Battle.UnitSpawner!.SetAngle(MathF.PI / 4);
            Battle.UnitSpawner.SetNormalizedLength(0.5f);
        });
        match.Run(1.5);
        // The mirror must show the chosen slot 4, the second player's number and a visible arrow.
        Assert.Equal((4, 2, true), (mirror.CurrentSlot, mirror.PlayerId, mirror.IsActiveArrow));
        // Every client marks a player as the stand-by room does.
        Assert.All(
            [mirror, guest.Do(() => Battle.UnitSpawner!)],
            launcher => Assert.Equal("icons/multi_player_2", launcher.MultiUserNum!.Sprite!.Name));
        // Half a pull at 45 degrees gives 0.5 × 0.707 = 0.354 on each axis. Both are negative
        // because the pull points away from the aim.
        Assert.Equal(0, Vector2.Distance(new(-0.354f, -0.354f), mirror.Pull), 0.01f);

        match.Host.Do(() => Battle.OnPressPause());
        // Waits out the changes still under way after the pause, so that the next second shows
        // only what is sent at rest.
        match.Run(1);
        var records = 0;
        // Counts only streamed object states; other messages may still arrive during the pause.
        match.Host.Do(() => Netplay.Client.Received += (message, _) => records += message is ObjectStreamed ? 1 : 0);
        match.Run(1);
        Assert.Equal(0, records);

        // The host resumes by the back key while the guest's connection closes. Its launcher must
        // then disappear at the host.
        match.Host.Input = match.Host.Test.Hand.Back().GetEnumerator();
        guest.Transport.Close();
        match.Run(1);
        Assert.False(mirror.IsAlive());
    }

    [Fact]
    public void Two_stream_records_with_the_same_time_are_one_send_period_apart()
    {
        using var test = TestGame.Empty();
        var clock = new StreamClock();
        // Both records carry time 5, so their difference is 0 and gives no usable spacing.
        // Progress of about 0.5 after 0.05 seconds means that the clock assumed a period of 0.1.
        clock.Receive(5);
        clock.Receive(5);
        test.Run(0.05);
        Assert.Equal(0.5f, clock.Progress, 0.11f);
    }

    [Fact]
    public void The_host_pauses_and_retires_for_everyone()
    {
        using var match = new RoomMatch(players: 3).StartPlaying();
        match.Members[1].Do(() => Battle.OnPressPause());
        match.Run(0.5);
        // A guest's pause must have no effect on anyone, the guest included.
        Assert.True(match.All(() => !Battle.IsPause));

        match.Host.Do(() => Battle.OnPressPause());
        match.Run(1);
        Assert.All(match.Members, member => Assert.True(member.Do(() => member.Test.Shows("ポーズ"))));
        var clocks = match.Each(() => Battle.BattleTime.ElapsedTime);
        // Everyone must stop at the same battle time, within a millisecond, even though the pause
        // message takes time to arrive.
        Assert.Equal(clocks.Min(), clocks.Max(), 0.001f);

        match.Host.Do(() => Battle.OnPressQuit());
        // The quit must reach the others as a retirement of the whole battle, not as the loss of
        // the host, hence MasterClientSwitched is false.
        match.RunUntil(() => match.Members.All(member => member.Result is { MasterClientSwitched: false }));
    }

    [Fact]
    public void After_a_defeat_one_guest_may_leave_while_the_other_continues_with_the_host()
    {
        using var match = new RoomMatch(players: 3).StartPlaying();
        var (stayer, leaver) = (match.Members[1], match.Members[2]);
        // The loss of life is far beyond what the ship has, which brings about the defeat. The
        // next four seconds bring up the choice that follows it.
        match.Host.Do(() => DefenseLineUnit.Instance!.IncreaseLife(-100_000));
        match.Run(4);
        // Both answers are played during the same Run, so one player leaves while the host decides
        // to continue.
        leaver.Input = leaver.Test.Hand.Tap("OkCloseBtn").GetEnumerator();
        match.Host.Input = match.Host.Test.Hand.Tap("_continueBtn").GetEnumerator();
        match.Run(8);

        Assert.NotNull(leaver.Result);
        // Only the host pays for continuing, 5 of 30 coins. The one who stays and the one who
        // leaves keep theirs.
        Assert.Equal([25, 30, 30], match.Each(() => GameData.Instance.Player.PricedCoin));
        Assert.All([match.Host, stayer], member => Assert.True(member.Do(() =>
            Battle.IsPlay && DefenseLineUnit.Instance!.Life > 0 && Battle.UnitManager.EnemyCount > 0)));
        // The host has taken over the last two slots.
        Assert.Equal("110011", match.Host.Do(() => string.Concat(Battle.DuverePanel.Units.Select(unit => unit.Authorized ? 1 : 0))));
    }

    [Fact]
    public void A_victory_stands_when_the_host_or_the_connection_is_lost_during_the_celebration()
    {
        using var match = new RoomMatch(players: 3).StartPlaying();
        match.Host.Do(() => Battle.FinishBattle(success: true, forceQuit: false, isIgnoreOver: false));
        match.Run(0.5);
        // Half a second has let the victory reach the guests. From here on each member, the
        // cut-off host included, has to finish with success on its own.
        match.Host.Transport.Close();
        match.RunUntil(() => match.Members.All(member => member.Result is { sharedProperty.success: true }), seconds: 30);
    }

    [Fact]
    public void A_guest_cannot_send_the_masters_messages_or_create_its_objects()
    {
        using var match = new RoomMatch(players: 2).StartPlaying();
        var ship = match.Host.Do(() => DefenseLineUnit.Instance!);
        match.Members[1].Do(() =>
        {
            // These messages are decisions of the master: ending, retiring, pausing, the clock and
            // the waves. Coming from a guest, they must change nothing at the host.
            Messages.ServeProperty(MessageKey.FinishBattle, true, false);
            Messages.ServeProperty(MessageKey.Retire);
            Messages.ServeProperty(MessageKey.ShowPausePopup);
            Messages.ServeProperty(MessageKey.PauseClock, 1f);
            Messages.ServeQueue(MessageKey.StartClock, -500f, 0);
            Messages.ServeProperty(MessageKey.ShowWave, 1, 3, true);
            // Slot 0 belongs to the host, so a guest may not start its cut-in.
            Messages.ServeProperty(MessageKey.SkillCutIn, 0);
            Netplay.Client.Send(new ObjectDestroyed(ship.NetplayView.ViewId), Audience.Others);
            // These records and the enemy skip the message bus: they try to destroy the ship, move
            // it and add an enemy that the host did not create.
            Netplay.Client.Send(new ObjectStreamed(ship.NetplayView.ViewId, 0, 1, [1, new Vector2(3, 3)]), Audience.Others);
            EnemyUnit.Create(Asset.Load<EnemySpecForm>(101)!, 0, 5, level: 99, -1, 0, EnemyUnit.NoneParentViewId);
        });
        match.Run(0.4);
        match.Host.Do(() =>
        {
            Assert.Equal((true, false, false, 0), (Battle.IsPlay, Battle.IsPause, Battle.CutinIsPlaying, Battle.WaveManager.WaveIndex));
            // A clock restarted at -500 would put the elapsed time far outside this range.
            Assert.InRange(Battle.BattleTime.ElapsedTime, 0, 5);
            Assert.Equal((true, null), (ship.IsAlive(), Battle.UnitManager.FindBoss()));
        });

        match.Run(3);
        // The same kind of message for slot 3, the guest's own, must be played. The refusal above
        // therefore depends on the slot and not only on the sender.
        match.Members[1].Do(() => Messages.ServeProperty(MessageKey.SkillCutIn, 3));
        match.Run(0.4);
        Assert.True(match.Host.Do(() => Battle.CutinIsPlaying));
    }

    [Fact]
    public void Extreme_values_from_a_peer_neither_throw_nor_hang()
    {
        using var match = new RoomMatch(players: 2).StartPlaying();
        match.Run(2);
        // Mixes limits, NaN, wrong signs, null and arrays with odd contents, so that most message
        // handlers meet both wrong types and extreme values of the right type.
        object?[] values =
        [
            int.MaxValue, int.MinValue, -1, 1, float.NaN, float.MaxValue, -1f, true, "Battle", null, new Vector3(float.NaN), Vector3.One,
            new[] { -1 }, new string?[] { null }, new[] { 1f },
        ];
        // The fixed seed makes a failing run repeatable.
        var random = new Random(1);
        // Picks one argument per parameter among the values of its type and null: an int gets the
        // largest, the smallest, -1, 1 or null. Matching types let a call get past the type check
        // and into the method.
        object?[] Pick(IEnumerable<Type> types) =>
            [.. types.Select(type => random.GetItems(values.Where(type.IsInstanceOfType).Append(null).ToArray(), 1)[0])];

        match.Host.Do(() =>
        {
            // Not the messages that end, pause or continue the battle, which would hide the effect of the others.
            MessageKey[] skipped = [MessageKey.FinishBattle, MessageKey.ShowPausePopup, MessageKey.Continue, MessageKey.Retire];
            foreach (var key in Enum.GetValues<MessageKey>().Except(skipped))
            {
                foreach (var first in values)
                {
                    // The brackets matter: without them null or the string array would be taken as
                    // the whole argument list instead of its one element.
                    Messages.ServeProperty(key, [first]);
                    foreach (var second in values)
                        Messages.ServeProperty(key, first, second);
                    // Two values after the first match the shape of messages such as ShowWave,
                    // which takes a number, a number and a flag.
                    Messages.ServeProperty(key, first, 3, true);
                }
                // Delivers the messages of one key before the next key starts, so they do not all
                // arrive at once.
                match.Run(0.1);
            }
        });
        match.Run(1);
        // Takes one unit of each type and makes 40 calls to each remote method of its components.
        // RoomPlayer parameters are left out because the sender does not supply them. ToArray
        // evaluates the query while the host is current.
        var calls = match.Host.Do(() => (
            from unit in Battle.UnitManager.FindAll().DistinctBy(unit => unit.GetType())
            from component in unit.Object.Components
            from method in RemoteMethods(component.GetType())
            from attempt in Enumerable.Range(0, 40)
            let types = method.GetParameters().Select(parameter => parameter.ParameterType).Where(type => type != typeof(RoomPlayer))
            select new ObjectCalled(unit.NetplayView.ViewId, method.Name, Pick(types))).ToArray());
        match.Host.Do(() => Array.ForEach(calls, call => Netplay.Client.Send(call, Audience.Others)));
        match.Run(3);
        Assert.Single(match.Members[1].Test.Game.Scene.Root.AllInChildren<Battle>());
    }

    [Fact]
    public void The_room_clock_catches_up_after_a_game_has_skipped_time()
    {
        using var match = new RoomMatch(players: 2);
        // This member stands still for three seconds and falls behind the other. Within 2.5
        // seconds of running again, its room clock must be within 0.1 of the host's.
        match.Members[1].IsRunning = false;
        match.Run(3);
        match.Members[1].IsRunning = true;
        match.Run(2.5);
        var clocks = match.Each(() => Netplay.Client.Time);
        Assert.Equal(clocks[0], clocks[1], 0.1);
    }

    [Fact]
    public void A_registered_room_is_found_by_the_filter_with_its_guests()
    {
        using var match = new RoomMatch(players: 2);
        var guest = match.Members[1];
        Assert.True(Send(guest, () => new CheckMultiRequest()).Response.IsEnabled);
        Send(match.Host, () => new RegistRoomRequest("Normal2", RoomMatch.RoomName, Room()));
        Send(guest, () => new JoinRoomRequest(RoomMatch.RoomName));

        // Find uses this same object each time, so the changes made to it below apply to the next
        // search.
        var filter = guest.Do(() => new RoomFilterParameter { world = new Chapter(2).Form!.World });
        var room = Assert.Single(Find());
        Assert.Equal(("ミナト", 15, 2, 2, 3), (room.LeaderrName, room.Leader!.Level, room.Chapter.Id, room.PlayersCount, room.MaxPlayersCount));
        // The host reports the guest's departure, which lowers the count from 2 to 1.
        Send(match.Host, () => new LeaveRoomRequest(room.Name, guest.Do(() => Netplay.Client.Me.UserId)));
        Assert.Equal(1, Find()[0].PlayersCount);
        filter.validRoomSizeTypes[(int)RoomSizeType.Player3] = false;
        Assert.Empty(Find());
        // Brings back the size switched off above, so that the next empty result comes from
        // unregistering and not from the filter.
        filter.Initialize();
        Send(match.Host, () => new UnregistRoomRequest(room.Name, onlyVacancy: false));
        Assert.Empty(Find());

        // To the server this is one character, but it is drawn as twenty.
        Send(match.Host, () => ChangeName(string.Join('\u200D', Enumerable.Repeat("🐈", 20))));
        Send(match.Host, () => new RegistRoomRequest("Normal2", RoomMatch.RoomName, Room()));
        var code = match.Host.Do(() => GameData.Instance.Player.Code);
        // The name reaches others by two ways, the room list and the player search. Twenty cats
        // with joiners are 39 code points, and both ways must cut them to 12.
        string[] names = [Find()[0].LeaderrName, Send(guest, () => new SearchRequest(code)).Response.Friend!.name];
        Assert.All(names, name => Assert.Equal(12, name.EnumerateRunes().Count()));

        MultiRoom[] Find() => Send(guest, () => new FindRoomRequest(filter)).Response.Rooms;

        static RoomProperty Room() => new()
        {
            Id = Netplay.Client.Me.UserId,
            Name = "ミナト",
            Leader = new Party(7, 15),
            RoomSizeType = RoomSizeType.Player3,
            Chapter = new Chapter(2),
        };

        static ChangeNameRequest ChangeName(string name)
        {
            var request = new ChangeNameRequest();
            request.SetName(name);
            return request;
        }

        // Creates and starts the request as the given member, because the request reads that
        // member's data. The match must keep running until the callback, or no answer would
        // arrive; only then is Response read.
        T Send<T>(RoomMember member, Func<T> create)
            where T : Nets.Request
        {
            var (request, isDone) = (member.Do(create), false);
            member.Do(() => Net.Instance.AddRequest(request).Next(() => isDone = true).Request(Net.RequestingLevel.Must));
            match.RunUntil(() => isDone);
            return request;
        }
    }

    /// <summary>
    /// DeclaredMethods lists a type's own methods, private ones included, but none from its bases.
    /// The recursion up to the null base type adds those.
    /// </summary>
    private static IEnumerable<MethodInfo> RemoteMethods(Type? type) => type is null
        ? []
        : type.GetTypeInfo().DeclaredMethods.Where(method => method.IsDefined(typeof(RemoteCallAttribute)))
            .Concat(RemoteMethods(type.BaseType));
}
