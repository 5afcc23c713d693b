namespace Orvane.PartySorts;

/// <summary>The component of units/filter: a button that drops down a list in which the player ticks several choices, or all.</summary>
public sealed class PartySortFilter : Component
{
    private readonly Text _buttonText = null!;
    private readonly GameObject _contents = null!;
    private readonly Template _choice = null!;
    private readonly SortedSet<int> _chosen = [];
    private List<Toggle> _toggles = [];
    private FilterLabels _labels = null!;

    public bool IsAll => _chosen.Count == 0;

    /// <summary>The ticked choices in ascending order. While the filter lets everything pass, that is the "all" choice.</summary>
    public IEnumerable<int> Ticked => IsAll ? [_labels.AllIdx] : _chosen;

    public void Set(FilterLabels labels, IEnumerable<int> chosen)
    {
        _labels = labels;
        _chosen.UnionWith(chosen);
        _toggles = ListHelper.Fill(_contents, _choice, Enumerable.Range(0, labels.Labels.Length), (Toggle toggle, int index) =>
        {
            toggle.Object.InChildren<Text>(includeInactive: true)!.Content = labels.Labels[index];
            toggle.Object.Find("Icon")!.Get<Picture>()!.Sprite = GlobalAssets.GetSprite(labels.IconTable, index);
            toggle.Changed.Add(isOn => OnValueChanged(index, isOn));
        });
        Show();
    }

    private void OnPressSelectButton()
    {
        PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
        _contents.ActiveSelf = !_contents.ActiveSelf;
    }

    private void OnValueChanged(int index, bool isOn)
    {
        if (isOn)
            _chosen.Add(index);
        else
            _chosen.Remove(index);
        if (index == _labels.AllIdx || _chosen.Count == _toggles.Count - 1)
            _chosen.Clear();
        Show();
    }

    private void Show()
    {
        foreach (var (index, toggle) in _toggles.Index())
            toggle.SetWithoutNotify(Ticked.Contains(index));
        _buttonText.Content = _labels.SetSelectButtonText(_chosen);
    }
}
