namespace Orvane.Engine;

/// <summary>Makes the toggles below it mutually exclusive. They are numbered in hierarchy order, including inactive ones.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Raised with the new <see cref="SelectedIndex"/>, after the toggles' own signals.</summary>
    public Signal<int> Changed { get; } = new();

    /// <summary>Whether tapping the selected toggle switches it off. If false, the first toggle is selected by default.</summary>
    public bool AllowsNone { get; set; }

    public List<Toggle> Toggles => Object.AllInChildren<Toggle>(includeInactive: true).FindAll(toggle => toggle.Group == this);

    public Toggle? Selected => Toggles.Find(toggle => toggle.IsOn);

    /// <summary>The index of the toggle that is on, or -1. Setting it raises the signals, like a tap.</summary>
    public int SelectedIndex
    {
        get => Toggles.FindIndex(toggle => toggle.IsOn);
        set => (value < 0 ? Selected : Toggles[value])?.IsOn = value >= 0;
    }

    /// <summary>Sets <see cref="SelectedIndex"/> without raising any signal.</summary>
    public void SelectWithoutNotify(int index) => (index < 0 ? Selected : Toggles[index])?.SetWithoutNotify(index >= 0);

    internal void NotifyChanged() => Changed.Invoke(SelectedIndex);

    protected override void OnCreated()
    {
        if (!AllowsNone && Selected is null)
            Toggles.FirstOrDefault()?.SetWithoutNotify(true);
    }
}
