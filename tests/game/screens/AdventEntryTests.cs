using Orvane.Stages;

namespace Orvane.Tests;

public sealed class AdventEntryTests
{
    [Fact]
    public void Opening_an_advent_world_selects_the_area_of_its_starting_chapter()
    {
        using var test = TestScreens.Start();
        test.Game.Library.Add(TestContent.Of(
            ("records/QuestForm.90.json", """{ "id": 90, "_questType": "Advent", "_stages": [9000], "_startingChapters": [900000] }"""),
            ("records/StageForm.9000.json", """{ "id": 9000, "kind": "AdventWorld", "_quest": 90, "_stages": [90001] }"""),
            ("records/StageForm.90001.json", """{ "id": 90001, "kind": "AdventArea", "_quest": 90, "_parentStage": 9000 }"""),
            ("records/ChapterForm.900000.json", """{ "id": 900000, "kind": "Advent", "_parentStage": 90001 }""")));
        GameData.Instance.Chapters.Add(900000);
        var parameter = new AdventQuestParameter();
        Homes.Home.CreateQuestController((World)Asset.Load<StageForm>(9000)!, parameter);
        Assert.Equal(90001, parameter.AdventArea?.id);
    }
}
