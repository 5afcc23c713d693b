namespace Orvane.Server;

/// <summary>The tree of quests, stages and chapters, and a player's progress in it.</summary>
internal sealed class QuestTree(Records records, Player player)
{
    /// <summary>The chapter's stage, that stage's parent, and so on up to the world.</summary>
    public IEnumerable<StageForm> StagesAbove(ChapterForm chapter) => WithAncestors(chapter.ParentStage);

    public QuestForm QuestOf(ChapterForm chapter) => records.Get<QuestForm>(StagesAbove(chapter).Last().Quest);

    /// <summary>The reward tables that apply to a chapter, nearest first.</summary>
    public IEnumerable<ChapterReward> TablesOf(ChapterForm chapter) =>
        TablesOf(records.Get<StageForm>(chapter.ParentStage)).Prepend(chapter.Reward).OfType<ChapterReward>();

    /// <summary>The reward tables of a stage, its ancestors and its quest, in that order.</summary>
    public IEnumerable<ChapterReward> TablesOf(StageForm stage) =>
        WithAncestors(stage.Id).Select(node => node.Reward).Append(records.Find<QuestForm>(stage.Quest)?.Reward).OfType<ChapterReward>();

    /// <param name="like">If given, a stage with difficulties counts only when it was cleared at this chapter's.</param>
    public bool IsComplete(StageForm stage, ChapterForm? like = null) => stage switch
    {
        { Stages: [_, ..] children } => children.All(id => IsComplete(records.Get<StageForm>(id), like)),
        { HasDifficulties: true, Chapters: { } chapters } =>
            chapters.Any(id => player.HasCleared(id) && (like is null || records.Get<ChapterForm>(id).Difficulty == like.Difficulty)),
        { Chapters: [_, ..] chapters } => chapters.All(player.HasCleared),
        _ => false,
    };

    /// <summary>The chapters that a cleared chapter unlocks, by itself and through the stages above it that are complete.</summary>
    public IEnumerable<int> UnlockedBy(ChapterForm cleared) => (cleared.GainedChapters ?? []).Concat(
        StagesAbove(cleared).TakeWhile(stage => IsComplete(stage)).SelectMany(stage => stage.GainedChapters ?? []));

    /// <summary>The starting chapters of all quests, and the chapters that the player's clears unlock.</summary>
    public IEnumerable<int> UnlockedChapters() => records.All<QuestForm>().SelectMany(quest => quest.StartingChapters ?? [])
        .Concat(records.All<ChapterForm>().Where(chapter => player.HasCleared(chapter.Id)).SelectMany(UnlockedBy));

    /// <summary>Whether the player has completed a world whose reward is this ship.</summary>
    public bool HasEarnedShip(int shipId) =>
        shipId > 0 && records.All<StageForm>().Any(world => world.Reward?.Ship == shipId && IsComplete(world));

    private IEnumerable<StageForm> WithAncestors(int stageId)
    {
        for (var stage = records.Find<StageForm>(stageId); stage is not null; stage = records.Find<StageForm>(stage.ParentStage))
            yield return stage;
    }
}
