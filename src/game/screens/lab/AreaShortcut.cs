using Orvane.Stages;

namespace Orvane.Labs;

/// <summary>Leads from a collection to the area where one of its entries is found.</summary>
internal static class AreaShortcut
{
    /// <summary>The world's name and, below it, the area's.</summary>
    public static string Describe(Area area) => $"{area.World?.displayName}\n[{area.displayName}]";

    /// <summary>Opens the map at an area. Does nothing unless it belongs to a normal quest or a running world event.</summary>
    public static void Open(Area area, Difficulty eventDifficulty = Difficulty.Biginner)
    {
        var parameter = area.Quest?.QuestType switch
        {
            QuestType.Normal => new NormalQuestParameter(),
            QuestType.WorldEvent => new WorldEventQuestParameter { Difficulty = eventDifficulty },
            _ => null,
        };
        if (parameter is null)
            return;
        parameter.Area = area;
        AreaSelectController.Create(parameter);
    }
}
