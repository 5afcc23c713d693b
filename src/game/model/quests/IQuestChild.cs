namespace Orvane;

/// <summary>A place in the tree of quests: the quest itself, its stages down to a single battle, or that battle.</summary>
public interface IQuestChild
{
    /// <summary>Whether it is or has a battle with a boss.</summary>
    bool IsBoss { get; }

    /// <summary>Whether the player has cleared it; with a target, at the difficulty of that chapter where there are several.</summary>
    bool IsComplete(ChapterForm? target = null);

    /// <summary>Whether the player has been let in.</summary>
    bool IsBelonging { get; }
    IQuestChild? Parent { get; }
    IQuestChild[] Children { get; }
    ChapterReward ChapterReward { get; }
    QuestChildType QuestChildType { get; }
}
