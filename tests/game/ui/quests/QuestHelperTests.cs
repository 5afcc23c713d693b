/*
 * Checks that a player who has already cleared a stage still receives a chapter which the stage
 * hands out, and receives it once. The records form a chain from world 8 through area 81 to stage
 * 811, which holds chapter 8111 and gives 8112.
 */
using Orvane.Stages;

namespace Orvane.Tests;

public sealed class QuestHelperTests
{
    [Fact]
    public void Chapters_added_after_a_stage_was_cleared_are_unlocked_once()
    {
        using var test = TestGame.Empty();
        test.Game.Library.Add(TestContent.Of(
            ("records/StageForm.8.json", """{ "id": 8, "kind": "World", "_quest": 1, "_stages": [81] }"""),
            ("records/StageForm.81.json", """{ "id": 81, "kind": "NormalArea", "_quest": 1, "_parentStage": 8, "_stages": [811] }"""),
            ("records/StageForm.811.json", """
                { "id": 811, "kind": "NormalStage", "_quest": 1, "_parentStage": 81, "_chapters": [8111], "_gainedChapters": [8112] }
                """),
            ("records/ChapterForm.8111.json",
                """{ "id": 8111, "kind": "Normal", "_parentStage": 811, "gradeClearTimes": [0, 200, 150, 100] }"""),
            ("records/ChapterForm.8112.json", """{ "id": 8112, "kind": "Normal", "_parentStage": 811, "_gainedChapters": [1] }""")));
        var (world, data) = ((World)Asset.Load<StageForm>(8)!, GameData.Instance);
        var chapter = data.Chapters.Add(8111);
        // Owning chapter 8111 isn't enough; without a clear there is nothing to add.
        Assert.False(QuestHelper.AddLastStageIfPresence(world));

        chapter.Complete(180);
        // The call returns true when it has added something, so the repeated call below must
        // return false, as 8112 is already owned.
        Assert.True(QuestHelper.AddLastStageIfPresence(world));
        Assert.True(data.Chapters.Contains(8112));
        Assert.NotEqual(0, data.Slates.Count);
        Assert.False(QuestHelper.AddLastStageIfPresence(world));
    }
}
