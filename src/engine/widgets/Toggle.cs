namespace Orvane.Engine;

/// <summary>An on/off switch that flips when tapped and shows its state as a sprite. See also <see cref="ToggleGroup"/>.</summary>
[Element("Toggle", typeof(Picture))]
public sealed class Toggle : Component, ISelectable, IPointerClick
{
    private bool _isOn;

    /// <summary>Raised with the new value, whether a tap or code changed it.</summary>
    public Signal<bool> Changed { get; } = new();
    public bool IsInteractable { get; set; } = true;

    /// <summary>The sprite for this state, or null to keep the current one.</summary>
    public Sprite? OnSprite { get; set; }

    /// <inheritdoc cref="OnSprite"/>
    public Sprite? OffSprite { get; set; }

    /// <summary>The picture that shows the state, or null for the one on the toggle's own object.</summary>
    public Picture? Indicator { get; set; }

    /// <summary>Setting a different value raises <see cref="Changed"/>, like a tap.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            var previous = value ? Group?.Selected : null;
            SetWithoutNotify(value);
            previous?.Changed.Invoke(false);
            Changed.Invoke(value);
            Group?.NotifyChanged();
        }
    }

    /// <summary>The nearest group on this object or an ancestor.</summary>
    public ToggleGroup? Group => Object.InParents<ToggleGroup>();

    /// <summary>Sets the value without raising <see cref="Changed"/>. Switching on switches the rest of the group off.</summary>
    public void SetWithoutNotify(bool isOn)
    {
        if (isOn)
            Group?.Selected?.SetWithoutNotify(false);
        _isOn = isOn;
        Show();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (IsInteractable && !(_isOn && Group is { AllowsNone: false }))
            IsOn = !_isOn;
    }

    protected override void OnCreated()
    {
        Object.Get<Picture>()?.TakesTouches = true;
        Show();
    }

    private void Show()
    {
        if ((_isOn ? OnSprite : OffSprite) is { } sprite)
            (Indicator ?? Object.Get<Picture>())?.Sprite = sprite;
    }
}
