/*
 * Draws one chapter's button on the map and reports presses to the handler given at creation.
 * Create instantiates the prefab, stores the handler and calls Set, which derives a ChapterStatus
 * from the chapter; that status selects the sprite, boss tag and star row. A newly gained chapter
 * also pops in once.
 */
using System.Numerics;

namespace Orvane.AreaSelects;

/// <summary>The button of one chapter on a map. Its object is named after the chapter's id, such as "Chapter12".</summary>
public sealed class ChapterPanel : Component
{
    private readonly Picture _mark = null!;

    /// <summary>Indexed by <see cref="ChapterStatus"/>.</summary>
    private readonly Sprite[] _mapSprites = null!;
    private readonly Text _number = null!;
    private readonly Text _difficulty = null!;
    private readonly GameObject _bossTag = null!;
    private readonly GameObject _starRow = null!;
    private readonly Picture[] _stars = null!;

    private UIEvent<ChapterPanel> _event = UIEvent<ChapterPanel>.Null;

    /// <summary>
    /// The values index _mapSprites, so reordering them means reordering the sprites too.
    /// </summary>
    private enum ChapterStatus
    {
        BossYet,
        Lv1Yet,
        Lv2Yet,
        Lv3Yet,
        Cleared,
    }

    public Chapter Chapter { get; private set; } = null!;
    public Button Button => _mark.Object.Get<Button>()!;

    public static ChapterPanel Create(Chapter chapter, GameObject parent, UIEvent<ChapterPanel> uiEvent)
    {
        var panel = GlobalAssets.Instantiate<ChapterPanel>("ChapterPanelPrefab", parent);
        panel._event = uiEvent;
        panel.Set(chapter);
        // The flag is cleared and saved at once, so the panel does not pop in again when the map
        // is rebuilt, for example on a change of difficulty.
        if (chapter.CanGainedAnimation)
        {
            Tween.Scale(panel.Object, Vector3.One, 0.7, Ease.OutBack, from: Vector3.Zero);
            chapter.CanGainedAnimation = false;
            GameData.Instance.Save();
        }
        return panel;
    }

    public void OnPressPanel() => _event.onPress?.Invoke(this);

    /// <summary>
    /// The first match wins: a completed boss chapter is Cleared, an unfinished one is BossYet
    /// whatever its difficulty. In key and weekly quests an unfinished Advanced boss is Lv3Yet
    /// instead.
    /// </summary>
    private static ChapterStatus StatusOf(Chapter chapter) => chapter switch
    {
        _ when chapter.IsComplete() => ChapterStatus.Cleared,
        { Form.IsBoss: true, Type: not (QuestType.Key or QuestType.Weekly) } => ChapterStatus.BossYet,
        { Form.Difficulty: Difficulty.Advanced } => ChapterStatus.Lv3Yet,
        { Form.Difficulty: Difficulty.Intermediate } => ChapterStatus.Lv2Yet,
        _ => ChapterStatus.Lv1Yet,
    };

    private void Set(Chapter chapter)
    {
        // Set first, because SetMapSprites reads the property to draw the stars.
        Chapter = chapter;
        Object.Name = $"Chapter{chapter.Id}";
        SetMapSprites(StatusOf(chapter));
        // Normal chapters show their serial number, all others the name of their difficulty.
        if (chapter.Form is Chapters.Normal numbered)
            SetNumber(numbered.SerialNumber);
        else
            SetDifficulty(chapter.Form!.Difficulty);
    }

    private void SetMapSprites(ChapterStatus status)
    {
        _mark.Sprite = _mapSprites[(int)status];
        _bossTag.ActiveSelf = status == ChapterStatus.BossYet;
        _starRow.ActiveSelf = status == ChapterStatus.Cleared;
        QuestHelper.SetChapterStar(_stars, Chapter);
    }

    private void SetNumber(int number) => UIHelper.SetNumber(_number, number);
    private void SetDifficulty(Difficulty difficulty) => _difficulty.Content = DifficultyNames.Of(difficulty);
}
