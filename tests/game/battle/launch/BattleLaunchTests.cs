/*
 * Follows a battle from the player's challenge to the battle screen, through a restart, and back
 * to the menu of its quest. BattleController opens the template "Battle", which AddScreen fills
 * with a bare screen, and the tests know that it has opened when its label appears. The
 * controller's parameter, read from PlainBattle, then shows what was handed over. Tests that spend
 * stamina or keys begin with Start, which needs a signed-up and synchronized player; tests of the
 * way back use TestScreens.Start and add the target screen themselves.
 */
namespace Orvane.Tests;

public sealed class BattleLaunchTests
{
    /// <summary>
    /// Other tests turn this into their own screens by replacing the controller's name and the
    /// label. Replace does nothing when it finds no match, so both texts must stay as they are here
    /// or change there too.
    /// </summary>
    private const string Screen =
        """<Template controller="BattleController" view="PlainBattle" frame="kit/screen"><Label content="たたかい"/></Template>""";

    [Fact]
    public void The_master_pays_once_and_resumes_the_battle_for_free()
    {
        using var test = Start();
        var chapter = new Chapter(1);
        // Read before the challenge, so that both the single payment and the free resumption can
        // be measured against it.
        var stamina = GameData.Instance.Player.Stamina.Value;
        var parameter = new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = chapter },
            sharedProperty = new() { ship = new Ship(1), parties = new() { [0] = [new Party(1), null, new Party(2)] } },
        };
        test.Game.Routines.Start(BattleController.Challenge(parameter));
        // The loading popup waits for a tap before the battle opens, and the room has to exist by
        // then.
        test.RunUntil(() => LoadingPopupController.IsWaitingTap && Netplay.Client.Room is not null);
        test.Run(1);
        test.Tap("_blind");
        test.RunUntil(() => test.Shows("たたかい"));
        Assert.Equal(
            (stamina - chapter.Form!.ap, 1, 0), (GameData.Instance.Player.Stamina.Value, chapter.ChallengingCount, chapter.RestoreCount));
        Assert.True(Netplay.Client.IsOffline);

        test.Restart();
        // The screen is added again for the restarted game, since Restore needs it to open the
        // battle.
        AddScreen(test);
        test.Step(2);
        // With these routines stopped, it is the explicit call of Restore below that brings the
        // battle back.
        test.Game.Scene.Find<MainController>()!.StopRoutines();
        Assert.True(BattleData.Instance.IsValid());
        BattleController.Restore();
        test.RunUntil(() => test.Shows("たたかい"));
        var restored = (BattleParameter)RootObject.GetInstance<PlainBattle>()!.Controller.parameter!;
        // Three slots were sent and six come back. The gap in the middle keeps its place, and the
        // missing slots are filled with null.
        Assert.Equal([1, null, 2, null, null, null], restored.sharedProperty!.parties![0].Select(party => party?.Id));
        Assert.Equal((1, 1), (restored.Chapter!.Id, restored.Chapter.RestoreCount));
        // The price has been taken off once in all, although the battle was entered twice.
        Assert.Equal(stamina - chapter.Form.ap, GameData.Instance.Player.Stamina.Value);
        Assert.False(BattleData.Instance.isNew);
    }

    [Fact]
    public void A_chapter_with_fixed_cats_and_ship_overrides_the_players_own()
    {
        using var test = Start();
        // First throws if the content has no chapter with both a fixed deck and a fixed ship.
        var lesson = Asset.LoadAll<ChapterForm>().First(chapter => chapter.constantDeck.Length > 0 && chapter.constantShip is not null);
        // No sharedProperty is passed, so the cats and the ship can only come from the chapter.
        Frameworks.Controller.Create<BattleController>(
            new BattleParameter { questParameter = new OthersQuestParameter { Chapter = new Chapter(lesson.id) } });
        test.RunUntil(() => test.Shows("たたかい"));
        var shared = ((BattleParameter)RootObject.GetInstance<PlainBattle>()!.Controller.parameter!).sharedProperty!;
        Assert.Equal(lesson.constantDeck[0].partyId, shared.parties![0][0]!.Id);
        Assert.Equal(lesson.constantShip!.Id, shared.ship!.Id);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_prototype_battle_returns_to_the_prototype_chapter_select(bool isWon)
    {
        using var test = TestScreens.Start();
        test.Game.Library.Add(TestContent.Of(
            ("templates/Prototype/ChapterSelect.xml", Screen.Replace("BattleController", "SecondController").Replace("たたかい", "ステージ"))));
        // Must be set before the battle ends, as the version decides which chapter select opens.
        GameData.Instance.SetVersion(GameData.Version.Prototype);
        var chapter = new Chapter(1);
        using var field = new FakeBattle(test) { Parameter = new() { questParameter = new NormalQuestParameter { Chapter = chapter } } };
        if (isWon)
            chapter.Form!.OnFinishedBattleClear(field.Add(Battles.CharacterType.Party));
        else
            chapter.Form!.OnQuitBattle(isMasterClientSwitched: false);
        test.RunUntil(() => test.Shows("ステージ"));
        // The very same parameter object must reach the next screen, not an equal copy.
        Assert.Same(field.Parameter, RootObject.GetInstance<PlainBattle>()!.Controller.parameter);
    }

    [Fact]
    public void The_shared_property_round_trips_and_rejects_malformed_data()
    {
        using var test = TestGame.Empty();
        var sent = new BattleParameter.SharedProperty
        {
            ship = new Ship(2),
            parties = new() { [0] = [new Party(1), null], [1] = [new Party(3)] },
            playerIds = [1, 4],
        };
        sent.statusEffects.Add(401);
        // Parties travel as a flat list of keys and arrays in turn, as the faults below show. This
        // valid data is the base from which they are made.
        var data = sent.Serialize();

        var got = new BattleParameter.SharedProperty();
        Assert.True(got.Deserialize(data));
        Assert.Equal(
            ["0: 1 -", "1: 3"],
            got.parties!.Select(pair => $"{pair.Key}: {string.Join(' ', pair.Value.Select(unit => unit?.Id.ToString() ?? "-"))}"));
        Assert.Equal((2, 401), (got.ship!.Id, got.statusEffects.Ids[0]));
        Assert.Equal([1, 4], got.playerIds!);

        (string Key, object? Value)[] faults =
        [
            ("parties", null), ("parties", "x"), ("parties", Array.Empty<object>()),
            ("parties", new object[] { "0", new Party[1], 1, new Party[1] }), ("parties", new object[] { 0, 1, 1, new Party[1] }),
            ("parties", new object[] { 0, new Party[1], 0, new Party[1] }), ("parties", new object[] { 0, new Party[1], 99, new Party[1] }),
            ("parties", new object[] { 0, new Party[1], 1, new Party[4] }),
            ("players", new[] { 1 }), ("players", new[] { 1, 1 }), ("players", "x"),
            ("Ship.shipId", null), ("Ship.shipId", "2"), ("StatusEffects.Ids", null), ("StatusEffects.Ids", 401),
        ];
        // Each fault replaces one entry in a copy of the valid data, so that entry alone can cause
        // the refusal. A single player id fails, for example, because there are two parties, and
        // [1, 1] because the ids repeat.
        Assert.All(faults, fault => Assert.False(got.Deserialize(new Dictionary<string, object>(data) { [fault.Key] = fault.Value! })));
        Assert.False(got.Deserialize(null));
        // The two parties read earlier are still there after the refused attempts.
        Assert.Equal(2, got.parties!.Count);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void Only_the_master_spends_the_chapters_key_and_saves_the_battle(bool isMaster, int keysLeft)
    {
        using var test = Start();
        var chapter = Asset.Load<ChapterForm>(20001)!;
        // The server and the local data both get two keys, so that they agree before one is spent.
        // The master is left with 2 - 1 = 1, and a guest keeps 2.
        test.Server.Give(Server.ResourceType.SpecialQuestItem, chapter.ConsumableItemId, 2);
        GameData.Instance.AddItemCount(chapter.ConsumableItemType, chapter.ConsumableItemId, 2);
        Challenge(test, chapter.id, isMaster);
        Assert.Equal(keysLeft, GameData.Instance.specialQuestItems.GetCount(chapter.ConsumableItemId));
        Assert.Equal(isMaster, BattleData.Instance.Exists());
    }

    [Fact]
    public void A_guest_pays_no_stamina()
    {
        using var test = Start();
        var stamina = GameData.Instance.Player.Stamina.Value;
        Challenge(test, chapterId: 1, isMaster: false);
        Assert.Equal(stamina, GameData.Instance.Player.Stamina.Value);
    }

    [Theory]
    [InlineData(QuestType.Normal, "AreaSelect")]
    [InlineData(QuestType.Key, "AreaSelect")]
    [InlineData(QuestType.WorldEvent, "AreaSelect")]
    [InlineData(QuestType.Challenge, "ChallengeQuest")]
    [InlineData(QuestType.Running, "RunningAreaSelect")]
    [InlineData(QuestType.Advent, "AdventAreaSelect")]
    public void A_lost_battle_returns_to_the_screen_of_its_quest(QuestType type, string screen)
    {
        using var test = TestScreens.Start();
        // The label becomes the screen's own name, so finding that text proves which template was
        // opened.
        var template = Screen.Replace("BattleController", "SecondController").Replace("たたかい", screen);
        test.Game.Library.Add(TestContent.Of(($"templates/{screen}.xml", template)));
        var quest = QuestParameterFactory.Create(type)!;
        quest.quest = Asset.LoadAll<QuestForm>().First(form => form.QuestType == type);
        new BattleParameter { questParameter = quest }.TransitionToAreaSelect(result: null);
        test.RunUntil(() => test.Hand.Texts().Contains(screen));
        // The next screen receives the quest parameter itself, not the BattleParameter around it.
        Assert.Same(quest, RootObject.GetInstance<PlainBattle>()!.Controller.parameter);
    }

    /// <summary>
    /// Stops at the popup that waits for a tap, so the battle screen never opens. What the callers
    /// check, payment and saving, has to be done by that point.
    /// </summary>
    private static void Challenge(TestGame test, int chapterId, bool isMaster)
    {
        test.Game.Routines.Start(BattleController.Challenge(new BattleParameter
        {
            questParameter = new NormalQuestParameter { Chapter = new Chapter(chapterId) },
            sharedProperty = new() { ship = new Ship(1), parties = new() { [0] = [new Party(1)] } },
            IsMasterClient = isMaster,
        }));
        test.RunUntil(() => LoadingPopupController.IsWaitingTap);
    }

    /// <summary>
    /// The order matters: the account must exist before chapters 1 and 20001 are unlocked for it,
    /// and synchronizing then brings the player's data to the game. A filled player id marks its
    /// arrival, and only then is the data saved.
    /// </summary>
    private static TestGame Start()
    {
        var test = TestScreens.Start();
        AddScreen(test);
        test.SignUp();
        test.Unlock(1, 20001);
        AppNet.Synchronize();
        test.RunUntil(() => GameData.Instance.Player.Id.Length > 0);
        GameData.Instance.Save();
        return test;
    }

    private static void AddScreen(TestGame test) => test.Game.Library.Add(TestContent.Of(("templates/Battle.xml", Screen)));
}

/// <summary>
/// Screen names this class in its view attribute, so the two names must stay equal. It adds nothing
/// to RootObject and gives the tests a type to look up.
/// </summary>
internal sealed class PlainBattle : RootObject;
