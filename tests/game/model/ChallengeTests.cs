/*
 * Tests the points and rare bosses of challenge chapters, whose state belongs to their world and
 * not to a single chapter. The records in _game form one small world with two chapters, and the
 * expected numbers depend on them. Some tests score a ChallengeInfo directly, others reach it
 * through completing a chapter, parsing a server response or reading a room property. Dispose ends
 * the game after each test, so that the shared points do not reach the next one.
 */
using Orvane.Stages;

namespace Orvane.Tests;

public sealed class ChallengeTests : IDisposable
{
    /// <summary>
    /// Both chapters name area 50011 as their parent, which is what makes them share. Chapter 2 has
    /// a rare boss rate of 1, so its draw is certain, and party 1 has two specs because one test
    /// evolves it once.
    /// </summary>
    private readonly TestGame _game = TestGame.With(TestContent.Of(
        ("records/QuestForm.5.json", """{ "id": 5, "_questType": "Challenge", "_stages": [5001] }"""),
        ("records/StageForm.5001.json", """{ "id": 5001, "kind": "World", "_quest": 5, "_stages": [50011] }"""),
        ("records/StageForm.50011.json",
            """{ "id": 50011, "kind": "ChallengeArea", "_quest": 5, "_parentStage": 5001, "_chapters": [1, 2], "_bonusParties": [1] }"""),
        ("records/ChapterForm.1.json",
            """{ "id": 1, "kind": "Challenge", "_parentStage": 50011, "gradeClearTimes": [0, 200, 150, 100] }"""),
        ("records/ChapterForm.2.json", """{ "id": 2, "kind": "Challenge", "_parentStage": 50011, "_rareBossRate": 1 }"""),
        ("records/PartyForm.1.json", """{ "id": 1, "_parties": [1, 2] }"""),
        ("records/PartySpecForm.1.json", """{ "id": 1, "rarity": "UltraRare" }"""),
        ("records/PartySpecForm.2.json", """{ "id": 2, "rarity": "UltraRare" }""")));

    [Theory]
    [InlineData(1, false, 200, 1, 45)]
    [InlineData(1, false, 500, 0, 40)]
    [InlineData(10, true, 80, 3, 840)]
    [InlineData(10, false, 175, 1, 222)]
    [InlineData(0, false, 500, 0, 40)]
    [InlineData(250, false, 500, 0, 5040)]
    public void Points_depend_on_boss_level_rarity_and_clear_time(int level, bool isRare, float seconds, int stars, int points)
    {
        var info = new Chapter(1).ChallengeInfo!;
        // Level 0 scores the same 40 points as level 1. At level 1 without a rare boss, a clear in
        // 200 seconds with one star gives 45, 5 more than the slow clear without a star.
        info.CalculateDefeatPoint(level, isRare, seconds, stars);
        Assert.Equal((points, 0), (info.CurrentPoint, info.PreviousPoint));
    }

    [Fact]
    public void Bonus_units_in_the_deck_add_their_rate_to_the_points()
    {
        // The null is an empty deck slot, which must add nothing and must not throw.
        BattleData.Instance.Parties.AddRange([new Party(1), null]);
        var info = new Chapter(1).ChallengeInfo!;
        info.CalculateDefeatPoint(level: 1, isRare: false, completeTime: 200, recentStarCount: 1);
        // The 9 extra points are a fifth of the 45 that the same clear earns without the bonus
        // unit.
        Assert.Equal(45 + 9, info.CurrentPoint);
    }

    [Fact]
    public void A_bonus_unit_gives_half_its_rate_as_a_helper()
    {
        var area = (ChallengeArea)Asset.Load<StageForm>(50011)!;
        var party = new Party(1) { evolvedCount = 1, gradeUpCount = 2 };
        Assert.Equal(0.36f, ChallengeInfo.ComputeUnitBonusRate(party, area, isFriend: true), 5);
        Assert.Equal(0, ChallengeInfo.ComputeUnitBonusRate(null, area, isFriend: false));
    }

    [Fact]
    public void Chapters_of_a_world_share_points_and_reroll_their_bosses_together()
    {
        var chapters = GameData.Instance.Chapters;
        var (first, second) = (chapters.Add(1), chapters.Add(2));
        // Complete takes the boss level from here, so the result matches the 45 points of the
        // first row above.
        first.ChallengeInfo!.LastBossLevel = 1;
        first.Complete(200);
        Assert.Equal(45, second.ChallengeInfo!.CurrentPoint);
        // Completing the first chapter also drew the boss of the second, with the second's own
        // rate.
        Assert.True(second.ChallengeInfo.NextBossIsRare);
        Assert.False(first.ChallengeInfo.NextBossIsRare);
        Assert.Equal(15, second.CreateParameter().Count);
        // The chapter object survives the reset but its points do not, so they are kept with the
        // game data and not in the chapter.
        GameData.Reset();
        Assert.Equal(0, second.ChallengeInfo.CurrentPoint);
    }

    /// <summary>The server reports zero points for a newly unlocked chapter.</summary>
    [Fact]
    public void A_newly_unlocked_chapter_does_not_reset_the_world_points()
    {
        // The second round goes down from 500 to 300, so keeping the higher value would fail as
        // well.
        foreach (var points in new[] { 500, 300 })
        {
            // The chapter with 0 points comes last in the list, so a parser that let the last
            // entry win would end at 0.
            var chapters = new[] { 1, 2 }.Select(id =>
                (object?)new Chapter(id).CreateParameter().ToDictionary(field => field.Key, object? (field) => field.Value)).ToList();
            ((Dictionary<string, object?>)chapters[0]!)["current_point"] = points;
            ((Dictionary<string, object?>)chapters[1]!)["current_point"] = 0;
            new Chapters.FindResponse().Parse(new() { ["chapters"] = chapters });
            Assert.Equal(points, new Chapter(2).ChallengeInfo!.CurrentPoint);
        }
    }

    [Fact]
    public void Reading_the_host_chapter_keeps_the_guest_points()
    {
        var own = GameData.Instance.Chapters.Add(1).ChallengeInfo!;
        own.CurrentPoint = 500;
        // The host's chapter is 2 and the player's is 1, but they share a world, so storing these
        // values as usual would overwrite the player's 500.
        var written = new Chapter(2).CreateParameter();
        (written["current_point"], written["previous_point"], written["next_boss_is_rare"]) = (9000, 8000, true);
        var shown = RoomProperty.GetChapter(new Dictionary<string, object?> { [RoomProperty.KeyChapter] = written });
        Assert.True(shown.ChallengeInfo!.NextBossIsRare);
        Assert.Equal((500, 0), (own.CurrentPoint, own.PreviousPoint));

        // With a field missing, the reader returns a chapter with id 0 instead of throwing.
        written.Remove("best_time");
        Assert.Equal(0, RoomProperty.GetChapter(new Dictionary<string, object?> { [RoomProperty.KeyChapter] = written }).Id);
    }

    public void Dispose() => _game.Dispose();
}
