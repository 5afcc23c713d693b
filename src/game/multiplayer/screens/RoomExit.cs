namespace Orvane;

/// <summary>The screens to which a player returns from a room.</summary>
internal static class RoomExit
{
    public static void GoHome(QuestParameter quest)
    {
        quest.ResetMultiRoomInfo();
        Frameworks.Controller.Create(ScreenNames.Home);
    }

    /// <summary>Goes home instead if the player has not unlocked the chapter, which a guest need not have.</summary>
    public static void GoAreaSelect(QuestParameter quest)
    {
        if (quest.Chapter?.Form?.Belonging is null)
        {
            GoHome(quest);
            return;
        }
        quest.UseOwnChapter();
        quest.ResetMultiRoomInfo();
        if (quest.Chapter.Type == QuestType.Advent)
            Frameworks.Controller.Create(ScreenNames.AdventAreaSelect, quest);
        else
            AreaSelectController.Create(quest);
    }
}
