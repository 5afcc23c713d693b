using Orvane.Chapters;

namespace Orvane.Commons;

// Displays chapters and quests in widgets.
public static partial class QuestHelper
{
    private static bool IsApCampaign => TimeCampaignHelper.isEnabled(TimeCampaignType.ApHalf);
    private static bool IsApDiscounted => NicoNicoManager.IsActive || IsApCampaign;

    public static void SetChapterName(Text text, Chapter chapter) => text.Content = chapter.Form!.DisplayName.ReplaceLineEndings("");

    /// <summary>Writes the name and shows the element's icon beside it, if the chapter has an element.</summary>
    public static void SetChapterTitle(Text text, Picture element, Chapter chapter)
    {
        SetChapterName(text, chapter);
        SetElementTypeIcon(element, chapter);
        element.Object.ActiveSelf = element.Sprite is not null;
    }

    /// <summary>"ステージ12「name」" for numbered stages, "「name」" for other chapters.</summary>
    public static string StageChapterName(Chapter chapter) =>
        chapter is { Type: QuestType.Normal or QuestType.WorldEvent, Form: Normal stage }
            ? $"ステージ{stage.SerialNumber}「{stage.DisplayName}」"
            : $"「{chapter.Form!.DisplayName}」";

    public static void SetStageChapterName(Text text, Chapter chapter) => text.Content = StageChapterName(chapter);

    /// <summary>Writes the cost, red if discounted, and shows the one balloon that matches the discount.</summary>
    public static void SetApBalloon(Text text, Chapter chapter, GameObject plain, GameObject streaming, GameObject campaign)
    {
        plain.ActiveSelf = !IsDiscounted(chapter);
        SetApBonus(streaming, campaign, chapter);
        SetEntryItem(plain.InChildren<Text>(includeInactive: true)!, icon: null, chapter);
        var cost = CostOf(chapter.Form!);
        text.Content = IsDiscounted(chapter) ? $"<color=red>{cost}</color>" : $"{cost}";
    }

    /// <summary>Writes the cost. With <paramref name="showDifference"/>, a discounted cost follows the regular one.</summary>
    public static void SetAP(Text text, Chapter chapter, bool showDifference)
    {
        var form = chapter.Form!;
        text.Content = showDifference && IsDiscounted(chapter) ? $"{form.ap} <color=red>→ {form.ConsumeAp}</color>" : $"{CostOf(form)}";
    }

    /// <summary>Names the item that the start of a chapter takes instead of AP. Without one, the widgets stay as they are.</summary>
    public static void SetEntryItem(Text name, Picture? icon, Chapter chapter)
    {
        if (FindEntryItem(chapter.Form!) is not { } item)
            return;
        name.Content = item.displayName;
        icon?.Sprite = item.icon.Asset;
    }

    /// <summary>Shows the badge of the current AP discount. Streaming takes precedence over a campaign.</summary>
    public static void SetApBonus(GameObject streaming, GameObject campaign, Chapter chapter)
    {
        streaming.ActiveSelf = IsDiscounted(chapter) && NicoNicoManager.IsActive;
        campaign.ActiveSelf = IsDiscounted(chapter) && !NicoNicoManager.IsActive;
    }

    /// <summary>Shows as many of the three stars as the player has earned.</summary>
    public static void SetChapterStar(IReadOnlyList<Picture> stars, Chapter chapter)
    {
        if (chapter.StarCount is < 0 or > Consts.StarCount)
            return;
        for (var i = 0; i < stars.Count; i++)
            stars[i].Object.ActiveSelf = i < chapter.StarCount;
    }

    public static void SetWave(Text text, Chapter chapter) => UIHelper.SetNumber(text, chapter.Form!.waves.Length);

    /// <summary>Shows dashes for a chapter that the player has not cleared or does not have.</summary>
    public static void SetBestTime(Text text, Chapter? chapter) =>
        text.Content = UIHelper.TimeFormat(chapter?.BestTime ?? 0, isMilliSecond: true, isZeroPadding: true, isEmptyIfZero: true);

    /// <summary>Leaves the picture unchanged for a kind of chapter that has no element.</summary>
    public static void SetElementTypeIcon(Picture image, Chapter chapter)
    {
        if (chapter.Form is ElementalChapterForm form)
            UIHelper.SetElement(image, form.ElementType);
    }

    /// <summary>Writes "期間：3/28〜4/10 23:59". A period that ends at midnight is shown with its last minute.</summary>
    public static void SetDuration(Text text, QuestForm quest)
    {
        var (start, end) = (quest.StartDate, quest.EndDate);
        if (end.TimeOfDay == TimeSpan.Zero)
            end = end.AddMinutes(-1);
        text.Content = $"期間：{start.Month}/{start.Day}〜{end.Month}/{end.Day} {end.Hour}:{end.Minute:00}";
    }

    private static Item? FindEntryItem(ChapterForm form) =>
        form.ConsumableItemCount > 0 ? Extend.Load(form.ConsumableItemType, form.ConsumableItemId) : null;

    private static int CostOf(ChapterForm form) => FindEntryItem(form) is null ? form.ConsumeAp : form.ConsumableItemCount;

    /// <summary>A chapter that costs no AP has nothing to discount.</summary>
    private static bool IsDiscounted(Chapter chapter) => IsApDiscounted && chapter.Form!.ap > 0;
}
