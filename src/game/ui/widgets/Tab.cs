namespace Orvane;

/// <summary>
/// A row of tabs, each with its own content. A template gives three parallel lists: <c>tabs="#a #b" contentBodies="#c #d"
/// selectedTabs="#e #f"</c>. The last is optional and holds the objects that replace a selected tab.
/// </summary>
public sealed class Tab : Component
{
    private readonly Button[] tabs = [];
    private readonly GameObject[] contentBodies = [];
    private readonly GameObject[]? selectedTabs;

    /// <summary>The last tab may be removed and added again.</summary>
    public List<TabContentsPair> tabContentsPairs { get; private set; } = [];

    /// <summary>Called with the tab that the player selected.</summary>
    public Action<Button>? OnChanged { get; set; }

    /// <summary>Selects a tab without invoking <see cref="OnChanged"/>. Returns null if the index is out of range.</summary>
    public Button? SetActive(int tabIdx)
    {
        if (tabIdx < 0 || tabIdx >= tabContentsPairs.Count)
            return null;
        for (var i = 0; i < tabContentsPairs.Count; i++)
        {
            tabContentsPairs[i].SetTabInteractable(i != tabIdx);
            tabContentsPairs[i].contentBody.ActiveSelf = i == tabIdx;
        }
        return tabContentsPairs[tabIdx].tab;
    }

    /// <summary>The initially selected tab is the one whose content is active in the template.</summary>
    protected override void OnCreated()
    {
        tabContentsPairs = [.. tabs.Select((tab, i) => new TabContentsPair(tab, contentBodies[i], selectedTabs?[i]))];
        for (var i = 0; i < tabContentsPairs.Count; i++)
        {
            var (pair, index) = (tabContentsPairs[i], i);
            pair.SetTabInteractable(!pair.contentBody.ActiveSelf);
            pair.tab.Press.Add(() =>
            {
                SetActive(index);
                OnChanged?.Invoke(pair.tab);
            });
        }
    }

    public sealed record TabContentsPair(Button tab, GameObject contentBody, GameObject? selectedTab)
    {
        /// <summary>The selected tab is disabled, and hidden if it has a replacement.</summary>
        public void SetTabInteractable(bool isInteractable)
        {
            tab.IsInteractable = isInteractable;
            if (selectedTab is null)
                return;
            selectedTab.ActiveSelf = !isInteractable;
            tab.Object.ActiveSelf = isInteractable;
        }

        public void SetActive(bool isActive)
        {
            tab.Object.ActiveSelf = contentBody.ActiveSelf = isActive;
            selectedTab?.ActiveSelf = isActive;
        }
    }
}
