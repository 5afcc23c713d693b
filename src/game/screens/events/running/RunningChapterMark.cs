namespace Orvane.RunningAreaSelects;

/// <summary>A chapter's number and stars. The chapters after the next one to play are dimmed.</summary>
public sealed class RunningChapterMark : Component
{
    private const float DimmedAlpha = 0.3f;

    private readonly Picture _icon = null!;
    private readonly Sprite _clearedSprite = null!;
    private readonly Text _number = null!;
    private readonly Picture[] _stars = null!;

    /// <summary>Whether the chapter is unlocked and is either cleared or the next to play.</summary>
    public bool IsPlayable { get; private set; }

    public void Set(RunningProgress progress, int index)
    {
        var chapter = progress.Chapters[index];
        var isCleared = chapter?.IsComplete() == true;
        IsPlayable = isCleared || chapter is not null && index == progress.NextIndex;
        UIHelper.SetNumber(_number, index + 1);
        if (isCleared)
            _icon.Sprite = _clearedSprite;
        foreach (var (i, star) in _stars.Index())
            star.Object.ActiveSelf = isCleared && i < chapter!.StarCount;
        if (IsPlayable)
            return;
        foreach (var graphic in Object.AllInChildren<Graphic>(includeInactive: false))
            graphic.Color = graphic.Color.WithAlpha(DimmedAlpha);
    }
}
