/*
 * Lists the items that a weekly area's chapters can drop, with one group of icons for each
 * difficulty. WillAppear takes the day from the first chapter, uses it for the title, and collects
 * each group's items through ItemsOf. The area therefore needs at least one chapter with an
 * appearing day.
 */
namespace Orvane.AreaSelects;

/// <summary>The view of a weekly area's drops, grouped by difficulty.</summary>
public sealed class AvailableItemListPopup : RootObject
{
    /// <summary>
    /// Indexed by the value of Week, so the order matters: 0 gives 日 and 6 gives 土.
    /// </summary>
    private const string DayNames = "日月火水木金土";

    private readonly Text _titleText = null!;
    private readonly Template _icon = null!;

    /// <summary>Indexed by <see cref="Difficulty"/>.</summary>
    private readonly GameObject[] _groups = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var chapters = ((WeeklyQuestParameter)parameter!).area!.Chapters;
        var day = ((Chapters.Weekly)chapters[0]).AppearingDays[0];
        _titleText.Content = $"[{DayNames[(int)day]}曜日]出現素材一覧";
        foreach (var (difficulty, group) in _groups.Index())
        {
            // A group's position in the array is its difficulty value; one without matching
            // chapters is filled with an empty list.
            var items = chapters.Where(chapter => (int)chapter.Difficulty == difficulty)
                .SelectMany(chapter => ItemsOf(chapter.ChapterReward, day));
            ListHelper.Fill(group, _icon, items, (AvailableItemIcon icon, Content item) => icon.Set(item));
        }
        base.WillAppear(parameter, completion);
    }

    /// <summary>The materials by rising rarity, followed at weekends by the entry items of the key quests.</summary>
    private static IEnumerable<Content> ItemsOf(ChapterReward reward, Week day)
    {
        var materials = reward.EvolutiveItems.OrderBy(item => item.Form!.rarity).Select(item => item.Id).ToList();
        var keys = day is Week.Saturday or Week.Sunday ? reward.SpecialQuestItemRewards : [];
        // Skips an id equal to the one just before it, so 4, 4, 7 becomes 4, 7.
        return materials.Where((id, i) => i == 0 || id != materials[i - 1])
            .Select(id => ContentManager.GetContent(ResourceType.EvolutiveItem, id, 1))
            .Concat(keys.Select(key => ContentManager.GetContent(ResourceType.SpecialQuestItem, (int)key.Type, 1)));
    }
}
