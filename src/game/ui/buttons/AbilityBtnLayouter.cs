namespace Orvane.Commons;

/// <summary>The component of kit/abilities: flows ability buttons into rows no wider than its own rectangle.</summary>
[Needs(typeof(Rectangle))]
public sealed class AbilityBtnLayouter : Component
{
    private readonly List<(string Name, string Description)> _contents = [];
    private readonly List<HorizontalLayout> _abilities = [];

    /// <summary>The number of rows.</summary>
    public int ColumnCount => _abilities.Count;

    public void AddContent(string name, string description) => _contents.Add((name, description));

    public void AddContent(IEnumerable<ActionPattern> patterns) =>
        _contents.AddRange(patterns.Select(pattern => (pattern.DisplayName, pattern.Description)));

    public void AddContent(IEnumerable<AbilityForm> abilities) =>
        _contents.AddRange(abilities.Select(ability => (ability.DisplayName, ability.Description)));

    /// <summary>
    /// Puts each button into the first row that has space for it; a button wider than the layouter gets a row of its own. The added
    /// contents are kept, so call this once per layouter.
    /// </summary>
    public void CreateBtns(Action<AbilityBtn>? onPressDown, Action<AbilityBtn>? onPressUp)
    {
        AddRow();
        foreach (var (index, (name, description)) in _contents.Index())
        {
            var button = AbilityBtn.Create(name, description, Object, onPressDown, onPressUp).Object;
            button.Name = $"Ability{index}";
            var row = _abilities.Find(row => HasSpace(row, button.Rectangle!.Width)) ?? AddRow();
            button.SetParent(row.Object);
        }
        Object.Rectangle!.LayOut();
    }

    private bool HasSpace(HorizontalLayout row, float width) =>
        row.Object.Children.Count == 0 || row.PreferredSize.X + row.Spacing + width <= Object.Rectangle!.Width;

    private HorizontalLayout AddRow()
    {
        _abilities.Add(GlobalAssets.Instantiate<HorizontalLayout>("AbilitiesPrefab", Object));
        return _abilities[^1];
    }
}
