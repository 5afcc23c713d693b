namespace Orvane;

/// <summary>
/// A row of tabs, each with the content that it shows. A template gives them as three lists in one order:
/// <c>tabs="#a #b" contentBodies="#c #d" selectedTabs="#e #f"</c>; the last one, what replaces a tab while it is open, is optional.
/// </summary>
public sealed class Tab : Component
{
    private readonly Button[] tabs = [];
    private readonly GameObject[] contentBodies = [];
    private readonly GameObject[]? selectedTabs;

    public IReadOnlyList<TabContentsPair> tabContentsPairs { get; private set; } = [];

    /// <summary>Gets the tab that the player has opened.</summary>
    public Action<Button>? OnChanged { get; set; }

    /// <summary>Opens a tab without telling anybody; none when there is no such tab.</summary>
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

    /// <summary>The content that the template shows says which tab is open.</summary>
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
        /// <summary>An open tab can't be pressed; where something replaces it, it is not even there.</summary>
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
