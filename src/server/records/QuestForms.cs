/*
 * Describes the quest content as a tree: a quest leads to stages, a stage to further stages or
 * chapters, and a chapter is what the player clears. The links are ids rather than nested objects,
 * so each step down or up needs another lookup in Records. Quests, stages and chapters can all
 * carry a ChapterReward, whose rows and ids lead on to the item, treasure and slate records at the
 * end. Instances are cached and shared, so their arrays must be left unchanged.
 */
using System.Text.Json.Serialization;
using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>
/// When is null for a quest without a rule, and the caller must choose what that means.
/// StartingChapters and Reward can be null too.
/// </summary>
internal sealed record QuestForm(
    int Id,
    [property: JsonPropertyName("displayName")] string DisplayName,
    Recurrence? When,
    [property: JsonPropertyName("_questType")] QuestType Type,
    [property: JsonPropertyName("_startingChapters")] int[]? StartingChapters,
    [property: JsonPropertyName("_chapterReward")] ChapterReward? Reward)
{
    /// <summary>The beginning of a present's reason.</summary>
    public string RewardReason => $"「{DisplayName}」の報酬";
}

/// <summary>
/// Normal is 0, so a quest without a "_questType" is read as Normal.
/// </summary>
internal enum QuestType
{
    Normal,
    Key,
    Weekly,
    WorldEvent,
    Challenge,
    Running,
    Advent,
    /// <summary>
    /// Has a fixed number apart from the run of 0 to 6, so a member added before it takes 7 and
    /// leaves this one unchanged.
    /// </summary>
    Others = 99,
}

/// <summary>A world, an area or a stage. The prizes belong to challenge, running and advent areas.</summary>
internal sealed record StageForm(
    int Id,
    string? Kind,
    [property: JsonPropertyName("_quest")] int Quest,
    [property: JsonPropertyName("_parentStage")] int ParentStage,
    [property: JsonPropertyName("_stages")] int[]? Stages,
    [property: JsonPropertyName("_chapters")] int[]? Chapters,
    [property: JsonPropertyName("_gainedChapters")] int[]? GainedChapters,
    [property: JsonPropertyName("_chapterReward")] ChapterReward? Reward,
    [property: JsonPropertyName("_treasurePower")] int TreasurePower,
    [property: JsonPropertyName("_lv")] int RunningLevel,
    [property: JsonPropertyName("Rewards")] Prize[]? PointPrizes,
    [property: JsonPropertyName("RepeatRewards")] Prize[]? RepeatPrizes,
    [property: JsonPropertyName("RunningRewards")] Prize[]? StarPrizes,
    [property: JsonPropertyName("runningBestTimeReward")] Prize? TimePrize,
    [property: JsonPropertyName("AdventRewards")] StageForm.AdventCat[]? AdventCats)
{
    /// <summary>Whether its chapters are the difficulties of one battle.</summary>
    public bool HasDifficulties => Kind is "NormalStage" or "WorldEventStage";

    /// <summary>
    /// The data holds an object with a "_party" for each cat, not a bare number, so a plain int
    /// array could not read it.
    /// </summary>
    internal sealed record AdventCat([property: JsonPropertyName("_party")] int PartyId);
}

/// <summary>A present for reaching a goal. Each kind of prize sets only the goal that applies to it.</summary>
internal sealed record Prize(
    ResourceType Type,
    [property: JsonPropertyName("rewardId")] int FormId,
    [property: JsonPropertyName("rewardValue")] int Amount,
    int Point,
    [property: JsonPropertyName("beginPoint")] int BeginPoint,
    [property: JsonPropertyName("perPoint")] int PerPoint,
    [property: JsonPropertyName("starCount")] int StarCount,
    [property: JsonPropertyName("clearTime")] float ClearTime);

/// <summary>
/// StarsFor skips the first clear time and counts the limits that the run kept, bounds included.
/// With ClearTimes [100, 90, 60, 30], a run of 50 seconds keeps 90 and 60 but not 30 and gets two
/// stars; exactly 30 seconds gets three. The number of stars thus depends on the length of the
/// array, which must be present. Weekdays is null when the data names no days.
/// </summary>
internal sealed record ChapterForm(
    int Id,
    [property: JsonPropertyName("_parentStage")] int ParentStage,
    [property: JsonPropertyName("_difficulty")] string? Difficulty,
    [property: JsonPropertyName("_gainedChapters")] int[]? GainedChapters,
    [property: JsonPropertyName("_chapterReward")] ChapterReward? Reward,
    [property: JsonPropertyName("gradeClearTimes")] int[] ClearTimes,
    [property: JsonPropertyName("_playerExp")] int PlayerExp,
    [property: JsonPropertyName("_unitExp")] int UnitExp,
    [property: JsonPropertyName("maxNormalCoin")] int MaxNormalCoin,
    [property: JsonPropertyName("ap")] int Stamina,
    [property: JsonPropertyName("_consumableItemType")] ItemType ItemType,
    [property: JsonPropertyName("_consumableItemId")] int ItemId,
    [property: JsonPropertyName("_consumableItemCount")] int ItemCount,
    [property: JsonPropertyName("_appearingDays")] DayOfWeek[]? Weekdays,
    [property: JsonPropertyName("_levelCeil")] int MaxBossLevel)
{
    /// <summary>The clear times after the first are the limits for one, two and three stars.</summary>
    public int StarsFor(float seconds) => ClearTimes.Skip(1).Count(limit => seconds <= limit);
}

/// <summary>The diamonds for first-time achievements, what can drop, and the ship for completing the world.</summary>
internal sealed record ChapterReward(
    [property: JsonPropertyName("firstComplete")] int FirstComplete,
    [property: JsonPropertyName("bronzeComplete")] int BronzeComplete,
    [property: JsonPropertyName("silverComplete")] int SilverComplete,
    [property: JsonPropertyName("goldComplete")] int GoldComplete,
    [property: JsonPropertyName("stageComplete")] int StageComplete,
    [property: JsonPropertyName("_evolutiveItemRewards")] ChapterReward.Row[]? EvolutiveItems,
    [property: JsonPropertyName("_customizeItemRewards")] ChapterReward.Row[]? CustomizeItems,
    [property: JsonPropertyName("_specialQuestItemRewards")] ChapterReward.Row[]? SpecialQuestItems,
    [property: JsonPropertyName("_treasures")] int[]? Treasures,
    [property: JsonPropertyName("_slatePieces")] int[]? SlatePieces,
    [property: JsonPropertyName("_ship")] int Ship)
{
    /// <summary>One chance of one item: a material by its id, a ship part by its grade, or a key by its type.</summary>
    internal sealed record Row(
        [property: JsonPropertyName("_container")] int Id,
        [property: JsonPropertyName("_grade")] PartGrade Grade,
        [property: JsonPropertyName("_type")] string? Type);
}

/// <summary>
/// The values run from G as 0 to S as 7, so the order of the members matters to any comparison. G
/// is also what a ChapterReward.Row gets when it has no "_grade", so it does not prove that the row
/// is a ship part.
/// </summary>
internal enum PartGrade
{
    G,
    F,
    E,
    D,
    C,
    B,
    A,
    S,
}

/// <summary>
/// A ChapterReward.Row names a ship part by grade alone, so finding candidates means filtering all
/// of these records, and several can match.
/// </summary>
internal sealed record CustomizeItemForm([property: JsonPropertyName("_grade")] PartGrade Grade);

/// <summary>
/// The class name must stay singular: Records derives this family from the "SpecialQuestItems"
/// folder by cutting the last letter. Find takes only an id, so a search by Type has to go through
/// All.
/// </summary>
internal sealed record SpecialQuestItem(string Type);

/// <summary>
/// Reads the same JSON name as StageForm.TreasurePower, but from the treasure's own record.
/// </summary>
internal sealed record TreasureForm([property: JsonPropertyName("_treasurePower")] int Power);

/// <summary>
/// Leads from a piece up to its slate, whose Pieces then lists the whole set.
/// </summary>
internal sealed record SlatePieceForm([property: JsonPropertyName("_slate")] int Slate);

/// <summary>
/// Pieces repeats the link of SlatePieceForm.Slate in the other direction. The data stores both, so
/// a change to one needs the same change to the other.
/// </summary>
internal sealed record SlateForm(
    [property: JsonPropertyName("_party")] int PartyId,
    [property: JsonPropertyName("_slatePieces")] int[] Pieces);
