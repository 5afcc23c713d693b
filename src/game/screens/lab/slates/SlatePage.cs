/*
 * Fills a page with one icon per slate, all sharing the same handlers. SlateSelect cuts its list
 * by MaxIconCount, so the last page may hold fewer.
 */
namespace Orvane.SlateSelects;

/// <summary>One page of the slate collection.</summary>
public sealed class SlatePage : Component
{
    public const int MaxIconCount = 4;

    private readonly Template _slateIcon = null!;

    public void Set(IEnumerable<Slate> slates, UIEvent<SlateIcon> uiEvent) => ListHelper.Fill(
        Object, _slateIcon, slates, (SlateIcon icon, Slate slate) => icon.SetSlate(slate, uiEvent), name: slate => $"Slate{slate.Id}");
}
