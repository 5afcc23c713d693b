using Orvane.Stages;

namespace Orvane.RunningAreaSelects;

/// <summary>The button of one level, with a mark for each of its chapters. Its object is named "Level3" and so on.</summary>
public class RunningChapterPanel : Component
{
    private readonly Picture _difficultBg = null!;
    /// <summary>Indexed by <see cref="Difficulty"/>; the last one also serves the higher difficulties.</summary>
    private readonly Sprite[] _difficultySprites = null!;
    private readonly Text _level = null!;
    private readonly Text _ap = null!;
    private readonly GameObject _complete = null!;
    private readonly Sprite? _completeSprite;
    private readonly GameObject _chapters = null!;
    private readonly Template _chapterMark = null!;

    private UIEvent<RunningChapterPanel> _event = UIEvent<RunningChapterPanel>.Null;

    public RunningArea Area { get; private set; } = null!;

    /// <summary>The chapter that a press leads to. The panel is disabled if there is none.</summary>
    public Chapter? NextChapter { get; private set; }

    protected Button Button => Object.Get<Button>()!;

    public static RunningChapterPanel Create(RunningArea area, GameObject parent, UIEvent<RunningChapterPanel> uiEvent)
    {
        var panel = RootObject.GetAsset<RunningAreaSelect, Template>(area.PanelPrefabName)!.Instantiate(parent).Get<RunningChapterPanel>()!;
        (panel.Area, panel._event, panel.Object.Name) = (area, uiEvent, $"Level{area.Lv}");
        panel.Set();
        return panel;
    }

    public void OnPressPanel() => _event.onPress?.Invoke(this);

    protected virtual void Set()
    {
        var first = Area.Chapters[0];
        SetChapterIcons();
        Button.IsInteractable = NextChapter is not null;
        _difficultBg.Sprite = _difficultySprites[Math.Min((int)first.Difficulty, _difficultySprites.Length - 1)];
        _level.Content = $"Lv.{Area.Lv}";
        UIHelper.SetNumber(_ap, first.ConsumeAp);
        _complete.ActiveSelf = Area.IsFullComplete();
        if (_complete.ActiveSelf && _completeSprite is not null)
            Object.Get<Picture>()!.Sprite = _completeSprite;
    }

    private void SetChapterIcons()
    {
        var progress = new RunningProgress(Area);
        NextChapter = progress.NextChapter;
        ListHelper.Fill(
            _chapters, _chapterMark, Enumerable.Range(0, progress.Chapters.Length),
            (RunningChapterMark mark, int i) => mark.Set(progress, i));
    }
}
