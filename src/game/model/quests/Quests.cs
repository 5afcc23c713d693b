using Orvane.Stages;

namespace Orvane.Quests;

public class Normal : QuestForm
{
    /// <summary>The worlds of this kind of quest that the player has reached.</summary>
    public World[] CalculateBelongingWorlds() => GameData.Instance.Chapters.GetBelongingWorlds(QuestType);
}

public sealed class Key : Normal;

public sealed class Weekly : Normal;

public sealed class WorldEvent : Normal;
