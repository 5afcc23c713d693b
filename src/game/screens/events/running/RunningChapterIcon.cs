using System.Numerics;
using Orvane.RunningAreaSelects;

namespace Orvane.RunningChapterDetails;

/// <summary>A selectable chapter of a level, above its best time.</summary>
public sealed class RunningChapterIcon : Component
{
    private static readonly Vector3 SelectScale = new(1.2f, 1.2f, 1);

    private readonly RunningChapterMark _mark = null!;
    private readonly Text _bestTime = null!;
    private readonly Picture _arrow = null!;

    public Chapter? Chapter { get; private set; }

    public void Set(RunningProgress progress, int index, Action<RunningChapterIcon> onPress)
    {
        Chapter = progress.Chapters[index];
        _mark.Set(progress, index);
        _bestTime.Content = EventHelper.FormatTime(Chapter?.BestTime ?? 0);
        var button = Object.Get<Button>()!;
        button.IsInteractable = _mark.IsPlayable;
        button.Press.Add(() => onPress(this));
    }

    public void SetCurrent(bool isCurrent)
    {
        _mark.Object.LocalScale = isCurrent ? SelectScale : Vector3.One;
        _arrow.IsEnabled = isCurrent;
    }
}
