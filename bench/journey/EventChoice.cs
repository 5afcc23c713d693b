/*
 * Offers a sitting the event chapters to fight, at most one from each open event world. The
 * strongest fixed enemy in the cleared main quest sets the highest level allowed, and the diary's
 * past battles decide which kind of event comes first. The result can be empty, and AP and time
 * are left to the caller.
 */
using Orvane.Commons;
using Orvane.Stages;

namespace Orvane.Bench;

/// <summary>Chooses the event battles of an evening.</summary>
internal static class EventChoice
{
    /// <summary>One chapter of each open event that is within reach, beginning with the kinds of events played least.</summary>
    public static List<ChapterForm> Choose(Diary diary)
    {
        var chapters = GameData.Instance.Chapters;
        // With nothing cleared, DefaultIfEmpty supplies 0, so Max does not throw.
        var reach = MainQuest.Cleared.Select(EnemyLevel).DefaultIfEmpty().Max();
        var played = diary.Battles.Select(battle => chapters.Find(battle.Chapter)?.Type).ToList();
        // True sorts above false, so an uncleared chapter with level 10 enemies beats a cleared
        // one with level 30; level decides only between equals.
        return
        [
            .. from world in chapters.GetEventWorlds()
               where IsOpen(world)
               let choice = world.Areas.Where(area => area is not RunningExtraArea { CanChallengeLastBoss: false })
                   .SelectMany(area => area.Chapters.Concat(area.Stages.SelectMany(stage => stage.Chapters)))
                   .Where(chapter => chapter.IsBelonging && EnemyLevel(chapter) <= reach && HasKey(chapter))
                   .MaxBy(chapter => (!chapter.IsComplete(), EnemyLevel(chapter)))
               where choice is not null
               orderby played.Count(type => type == world.Quest!.QuestType)
               select choice,
        ];
    }

    private static bool IsOpen(World world) => !world.IsLocked && world.InDuration(ServerTime.Now)
        && (world.Quest!.QuestType != QuestType.Advent || AdventScheduleHelper.isEnabled(world.Quest.id));

    private static bool HasKey(ChapterForm chapter) =>
        GameData.Instance.GetItemCount(chapter.ConsumableItemType, chapter.ConsumableItemId) >= chapter.ConsumableItemCount;

    private static int EnemyLevel(ChapterForm chapter) =>
        chapter.Belonging!.Waves.SelectMany(wave => wave.fixedEnemies).Max(entry => entry.enemy.Level);
}
