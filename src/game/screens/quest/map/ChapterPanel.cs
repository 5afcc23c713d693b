using System.Numerics;

namespace Orvane.AreaSelects;

/// <summary>The button of one chapter on a map. Its object is named after the chapter's id, such as "Chapter12".</summary>
public sealed class ChapterPanel : Component
{
    private readonly Picture _mark = null!;
    private readonly Sprite _clearedSprite = null!;
    private readonly Sprite _bossSprite = null!;

    /// <summary>The marks of chapters that are not cleared yet, by difficulty.</summary>
    private readonly Sprite[] _openSprites = null!;
    private readonly Text _number = null!;
    private readonly Text _difficulty = null!;
    private readonly GameObject _bossTag = null!;
    private readonly GameObject _starRow = null!;
    private readonly Picture[] _stars = null!;

    private UIEvent<ChapterPanel> _event = UIEvent<ChapterPanel>.Null;

    public Chapter Chapter { get; private set; } = null!;
    public Button Button => _mark.Object.Get<Button>()!;

    public static ChapterPanel Create(Chapter chapter, GameObject parent, UIEvent<ChapterPanel> uiEvent)
    {
        var panel = GlobalAssets.Instantiate<ChapterPanel>("ChapterPanelPrefab", parent);
        panel._event = uiEvent;
        panel.Set(chapter);
        if (chapter.CanGainedAnimation)
        {
            Tween.Scale(panel.Object, Vector3.One, 0.7, Ease.OutBack, from: Vector3.Zero);
            chapter.CanGainedAnimation = false;
            GameData.Instance.Save();
        }
        return panel;
    }

    public void OnPressPanel() => _event.onPress?.Invoke(this);

    private void Set(Chapter chapter)
    {
        var form = chapter.Form!;
        var isCleared = chapter.IsComplete();
        var isBossWaiting = !isCleared && form.IsBoss && chapter.Type is not (QuestType.Key or QuestType.Weekly);
        Chapter = chapter;
        Object.Name = $"Chapter{chapter.Id}";
        _mark.Sprite = isCleared ? _clearedSprite
            : isBossWaiting ? _bossSprite
            : _openSprites.ElementAtOrDefault((int)form.Difficulty) ?? _openSprites[0];
        _bossTag.ActiveSelf = isBossWaiting;
        _starRow.ActiveSelf = isCleared;
        QuestHelper.SetChapterStar(_stars, chapter);
        if (form is Chapters.Normal numbered)
            UIHelper.SetNumber(_number, numbered.SerialNumber);
        else
            _difficulty.Content = DifficultyNames.Of(form.Difficulty);
    }
}
