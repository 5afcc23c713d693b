namespace Orvane.Commons;

/// <summary>
/// The component of kit/tab_bar: tabs over a single list, which the screen refills when <see cref="Changed"/> is raised. For tabs
/// that each have their own content, use <see cref="Tab"/>.
/// </summary>
[Needs(typeof(HorizontalLayout))]
public sealed class TabBar : Component
{
    private readonly Template _tab = null!;
    private List<TabBarItem> _tabs = [];

    /// <summary>Raised with the tab's index when the player selects another tab.</summary>
    public Signal<int> Changed { get; } = new();

    /// <summary>The labels that the template gives. Code calls <see cref="SetLabels"/>.</summary>
    public string[] Labels { get; init; } = [];

    public int SelectedIndex { get; private set; }

    /// <summary>Replaces the tabs and selects the first. They share the bar's width and are named Tab0, Tab1 and so on.</summary>
    public void SetLabels(IReadOnlyList<string> labels)
    {
        var spacing = Object.Get<HorizontalLayout>()!.Spacing;
        var width = (Object.Rectangle!.Width + spacing) / labels.Count - spacing;
        _tabs = ListHelper.Fill(
            Object, _tab, Enumerable.Range(0, labels.Count),
            (TabBarItem tab, int index) => tab.Set(labels[index], width, () => OnPressTab(index)),
            name: index => $"Tab{index}");
        Select(0);
    }

    /// <summary>Selects a tab without raising <see cref="Changed"/>.</summary>
    public void Select(int index)
    {
        SelectedIndex = index;
        for (var i = 0; i < _tabs.Count; i++)
            _tabs[i].SetSelected(i == index);
    }

    /// <summary>Shows a count on a tab; 0 hides it.</summary>
    public void SetBadge(int index, int count) => _tabs[index].SetBadge(count);

    protected override void OnCreated()
    {
        if (_tabs.Count == 0)
            SetLabels(Labels);
    }

    private void OnPressTab(int index)
    {
        Select(index);
        Changed.Invoke(index);
    }
}
