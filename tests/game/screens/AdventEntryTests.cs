using Orvane.Stages;

namespace Orvane.Tests;

public sealed class AdventEntryTests
{
    [Fact]
    public void Opening_an_advent_world_selects_the_area_of_its_starting_chapter()
    {
        using var test = TestScreens.Start();
        var chapter = GameData.Instance.Chapters.Add(70001).Form!;
        var parameter = new AdventQuestParameter();
        Homes.Home.CreateQuestController((World)chapter.Quest!.Stages[0], parameter);
        Assert.Equal(chapter.ParentStage!.id, parameter.AdventArea?.id);
    }
}
