namespace Orvane;

/// <summary>A node of the quest tree: a quest, a world, an area, a stage or a chapter.</summary>
public interface IQuestChild
{
    /// <summary>Whether it is or contains a boss battle.</summary>
    bool IsBoss { get; }

    /// <summary>Whether the player has cleared it. If a target is given, only the target's difficulty counts.</summary>
    bool IsComplete(ChapterForm? target = null);

    /// <summary>Whether the player has unlocked it.</summary>
    bool IsBelonging { get; }
    IQuestChild? Parent { get; }
    IQuestChild[] Children { get; }
    ChapterReward ChapterReward { get; }
    QuestChildType QuestChildType { get; }
}
