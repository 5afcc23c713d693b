namespace Orvane.Battles;

/// <summary>The six cats that the players can launch, and their money.</summary>
public sealed class DuverePanel : Component
{
    public IReadOnlyList<DuverePanelUnit> Units { get; } = [];

    public void RefreshFocus() { }
}

/// <summary>One of the panel's cats.</summary>
public sealed class DuverePanelUnit : Component
{
    /// <summary>Whether it can be pressed.</summary>
    public void SetActiveButton(bool on) { }
}
