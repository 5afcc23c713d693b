/*
 * Feeds the packer small sets of invalid records, story scripts and templates and checks that its
 * faults point to the right place. Each test lists its sources in memory, packs them and compares
 * file, line and the start of the reason, as far as its subject needs. Some tests demand a single
 * fault, others search for the expected one and tolerate more, because such small sources can be
 * incomplete in other ways. The packer works in a temporary folder that Dispose deletes.
 */
using Orvane.Packing;

namespace Orvane.Tests;

public sealed class RecordTests : IDisposable
{
    /// <summary>
    /// The test framework creates a new instance for each row of a theory, so each case has its own
    /// folder and starts with an empty cache.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("records-").FullName;

    /// <summary>Each row: the invalid file's path and text, the unit records that it needs, the expected line and message.</summary>
    public static TheoryData<string, string, string, int, string> Faults => new()
    {
        { "records/TipsForm/a.json", """[{ "id": 1, "_titel": "x" }]""", "", 1,
            "TipsForm 1, The file can't be read: TipsForm has no field \"_titel\"" },
        { "records/MissionForm/a.json", """[{ "id": 1, "type": "Hourly" }]""", "", 1, "MissionForm 1, The file can't be read: type: " },
        { "records/TipsForm/a.json", "[{ \"id\": 1 },\n{ \"id\": 2 },\n{ \"id\": 2 }]", "", 2, "There are two TipsForm 2" },
        { "records/TipsForm/a.jsn", """[{ "id": 1 }]""", "", 1, "The name of a file in records must end in .json" },
        { "records/TipsForm/a.json", "[{ \"id\": 1 },\n{ \"id\": 3 }]", "", 2, "TipsForm 3, id: There is no 2" },
        { "records/PartyForm/a.json", "[\n{ \"id\": 7, \"_parties\": [7, 8] }]",
            """[{ "id": 7, "strikeMoveLength": 1, "rarity": "Rare" }]""", 2, "PartyForm 7, _parties[1]: There is no PartySpecForm 8" },
        { "records/PartySpecForm/a.json", "[\n{ \"id\": 8 }]", "", 2, "PartySpecForm 8, No PartyForm lists this stage" },
        { "records/EvolutiveItemForm/a.json", """[{ "id": 1, "icon": "icons/none" }]""",
            "", 1, "EvolutiveItemForm 1, icon: There is no Sprite \"icons/none\"" },
        { "records/EnemySpecForm/a.json", """[{ "id": 1, "_flipbookRef": "enemy_000" }]""",
            "", 1, "EnemySpecForm 1, _flipbookRef._prefab: There is no Template \"enemy_000" },
        { "records/ChapterForm/a.json", """[{ "id": 1, "kind": "Key", "waves": ["30: 3@4"] }]""",
            "", 1, "ChapterForm 1, waves[0]: \"3@4\" is not a valid enemy" },
        { "records/ChapterForm/a.json", """[{ "id": 1, "kind": "Key", "waves": ["30: 3L1@4+30"] }]""",
            "", 1, "ChapterForm 1, waves[0]: Enemy 1 never spawns" },
        { "records/ChapterForm/a.json", """[{ "id": 1, "kind": "Key", "waves": ["30: ~3L1/9+3"] }]""",
            "", 1, "ChapterForm 1, waves[0]: A wave needs at least one fixed enemy" },
        { "records/ChapterForm/a.json", """[{ "id": 1, "kind": "Key" }]""", "",
            1, "ChapterForm 1, _parentStage: The stage doesn't list the chapter" },
        { "records/BannerForm/a.json", """[{ "id": 1, "when": "weekly Monday" }]""",
            "", 1, "BannerForm 1, when: \"weekly Monday\" is not a calendar rule" },
        { "records/BannerForm/a.json", """[{ "id": 1, "when": "first 3d" }]""", "", 1, "BannerForm 1, when: Only the server's offers" },
        { "records/SlatePieceForm/a.json", """[{ "id": 1 }]""", "", 1, "SlatePieceForm 1, No reachable chapter drops this piece" },
        { "records/TreasureForm/a.json", """[{ "id": 1 }]""", "", 1, "TreasureForm 1, No reachable chapter drops this treasure" },
        { "records/StageForm/a.json", """[{ "id": 1, "kind": "Area", "_battle50Bgs": ["scenes/none"] }]""",
            "", 1, "StageForm 1, _battle50Bgs[0]: There is no asset \"scenes/none.png\"" },
        { "records/BannerForm/a.json", """[{ "id": 1, "gachaId": 3 }]""", "", 1, "BannerForm 1, gachaId: There is no GachaForm 3" },
        { "records/StageForm/a.json", """[{ "id": 1, "kind": "ChallengeArea", "Rewards": [{ "type": "Party", "rewardValue": 1 }] }]""",
            "", 1, "StageForm 1, Rewards[0].rewardId: There is no Party 0" },
        { "records/StageForm/a.json", """[{ "id": 1, "kind": "ChallengeArea", "bossBGM": "hum.mp3" }]""",
            "", 1, "StageForm 1, There is no music \"hum.mp3\"" },
        { "records/ScenarioActionForm/a.json", """[{ "id": 1, "kind": "MessageWindow", "replayIds": [1, 2] }]""",
            "", 1, "ScenarioActionForm 1, replayIds[1]: There is no ScenarioActionForm 2" },
        { "records/ScenarioActionForm/a.json", """[{ "id": 1, "kind": "MessageWindow", "_cvs": ["", "hum"] }]""",
            "", 1, "ScenarioActionForm 1, _cvs[1]: There is no CvForm \"hum\"" },
        { "records/EnemySpecForm/a.json", """[{ "id": 1, "tribalName": "魚" }]""", "", 1, "EnemySpecForm 1, tribalName: There is no tribe" },
        { "records/MissionForm/a.json", """[{ "id": 1, "group": "RarePartyEvolved", "targetValue": 1 }]""",
            "", 1, "MissionForm 1, targetValue: The content does not let RarePartyEvolved reach 1" },
        { "records/MissionForm/a.json", """[{ "id": 1, "group": "QuestClear" }, { "id": 2, "group": "QuestClear" }]""",
            "", 1, "MissionForm 2, Another mission of QuestClear can be open" },
        { "assets/a.xml", """<Assets><Asset name="Stars" sprites="icons/none"/></Assets>""",
            "", 1, "\"icons/none\" refers to an asset that does not exist" },
        { "assets/a.xml", """<Assets><Asset name="Stars"/><Asset name="Stars"/></Assets>""",
            "", 1, "\"Stars\" is already defined in a.xml" },
        { "items/LimitOvers.json", """[{ "id": 1, "type": "Rare", "icon": "icons/none" }]""",
            "", 1, "LimitOvers/Rare, icon: There is no Sprite" },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_record_error_names_the_record_and_the_field(string path, string text, string specs, int line, string message)
    {
        var sources = new List<Source> { new(path, text) };
        // An empty text means that the row needs no unit records. They go into b.json, so they
        // can't clash with a row whose own file is a.json in the same folder.
        if (specs.Length > 0)
            sources.Add(new Source("records/PartySpecForm/b.json", specs));
        var faults = new Packer(_folder, new BuildCache(Path.Combine(_folder, "cache"))).Pack(sources);
        // The reason is compared by its start, so a row may stop before wording that comes from
        // elsewhere, such as the parser's message after "type: ". Contains accepts further faults
        // next to the expected one.
        Assert.Contains(faults, fault => (fault.File, fault.Line) == (path, line)
            && fault.Reason.StartsWith(message, StringComparison.Ordinal));
    }

    /// <summary>
    /// Each script continues a scene in which ミケ already stands at position 2. タマ is in the cast
    /// but not on the stage, so FlipLeft fails for it and moving it to position 2 collides with ミケ,
    /// while ポチ isn't in the cast at all.
    /// </summary>
    [Theory]
    [InlineData("FlipLeft タマ", "タマ is not on the stage")]
    [InlineData("MoveToStage タマ@2", "ミケ stands at position 2")]
    [InlineData("ポチ: わん。", "\"ポチ\" is not in stories/cast.json")]
    [InlineData("ミケ (smirk): にゃ。\n  + FlipLeft ミケ", "There is no face")]
    [InlineData("MoveTo ミケ", "MoveTo needs position")]
    [InlineData("SetBg scenes/none", "_bg: There is no")]
    [InlineData("MoveStage タマ@4\nFlipLeft タマ", "There is no direction \"MoveStage\"")]
    public void A_script_error_names_its_line(string line, string message)
    {
        var faults = new Packer(_folder, new BuildCache(Path.Combine(_folder, "cache"))).Pack(
        [
            new Source("stories/cast.json", """[{ "name": "ミケ", "unit": "Actor" }, { "name": "タマ", "unit": "Actor" }]"""),
            new Source("stories/a.story", "{ \"id\": 1, \"kind\": \"Event\" }\n\nMotionCreate ミケ@2\n" + line),
        ]);
        var fault = Assert.Single(faults);
        Assert.Equal(("stories/a.story", 4), (fault.File, fault.Line));
        Assert.StartsWith(message, fault.Reason, StringComparison.Ordinal);
    }

    /// <summary>
    /// The quest starts with chapter 1, which unlocks 2. Chapters 3 and 4 unlock each other, so
    /// each has a chapter that leads to it, yet no path from the start reaches them. A check that
    /// merely looks for some unlocking chapter would miss this.
    /// </summary>
    [Fact]
    public void Chapters_that_only_unlock_each_other_are_unreachable()
    {
        var faults = new Packer(_folder, new BuildCache(Path.Combine(_folder, "cache"))).Pack(
        [
            new Source("records/QuestForm/a.json", """[{ "id": 1, "_stages": [1], "_startingChapters": [1] }]"""),
            new Source("records/StageForm/a.json", """[{ "id": 1, "kind": "World", "_quest": 1, "_chapters": [1, 2, 3, 4] }]"""),
            new Source("records/ChapterForm/a.json", """
                [{ "id": 1, "kind": "Key", "_parentStage": 1, "_gainedChapters": [2] },
                 { "id": 2, "kind": "Key", "_parentStage": 1 },
                 { "id": 3, "kind": "Key", "_parentStage": 1, "_gainedChapters": [4] },
                 { "id": 4, "kind": "Key", "_parentStage": 1, "_gainedChapters": [3] }]
                """),
        ]);
        Assert.Equal([3, 4], faults.Where(fault => fault.Reason.Contains("unlocks it")).Select(fault => fault.Line));
    }

    /// <summary>
    /// Code opens screens by names held in ScreenNames, so a missing template has to be found while
    /// packing.
    /// </summary>
    [Fact]
    public void A_screen_that_is_opened_by_name_must_have_a_template()
    {
        Source[] sources = [new("templates/Application.xml", "<Template/>"), new("templates/Title.xml", "<Template/>")];
        var faults = new Packer(_folder, new BuildCache(Path.Combine(_folder, "cache"))).Pack(sources);
        // Home has no template here and must be reported under the constant's name. Title has one,
        // and its absence from the faults shows that the check doesn't simply report each screen.
        Assert.Contains(faults, fault => fault.Reason.Contains("ScreenNames.Home", StringComparison.Ordinal));
        Assert.DoesNotContain(faults, fault => fault.Reason.Contains("ScreenNames.Title", StringComparison.Ordinal));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
