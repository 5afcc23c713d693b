/*
 * Shows one tab either as its closed button or as its open part; only the closed button carries
 * the press handler, so the selected tab ignores presses.
 */
namespace Orvane.Commons;

/// <summary>One tab of a <see cref="TabBar"/>.</summary>
public sealed class TabBarItem : Component
{
    private readonly Button _closed = null!;
    private readonly Rectangle _open = null!;
    private readonly Text[] _labels = null!;
    private readonly GameObject _badge = null!;
    private readonly Text _badgeText = null!;

    internal void Set(string text, float width, Action onPress)
    {
        // Root, button and open part share one width, so the tab keeps its size when SetSelected
        // swaps them.
        Object.Rectangle!.Width = _closed.Object.Rectangle!.Width = _open.Width = width;
        foreach (var label in _labels)
            label.Content = text;
        _closed.Press.Add(onPress);
    }

    internal void SetSelected(bool isSelected)
    {
        _open.Object.ActiveSelf = isSelected;
        _closed.Object.ActiveSelf = !isSelected;
    }

    internal void SetBadge(int count) => UIHelper.SetBadge(_badge, _badgeText, count);
}
