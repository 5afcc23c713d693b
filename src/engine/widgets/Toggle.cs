namespace Orvane.Engine;

/// <summary>An on/off switch that flips when tapped and shows its state as a sprite.</summary>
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

    /// <summary>Setting a different value raises <see cref="Changed"/>, like a tap.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            SetWithoutNotify(value);
            Changed.Invoke(value);
        }
    }

    /// <summary>Sets the value without raising <see cref="Changed"/>.</summary>
    public void SetWithoutNotify(bool isOn)
    {
        _isOn = isOn;
        Show();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (IsInteractable)
            IsOn = !_isOn;
    }

    protected override void OnCreated()
    {
        Object.Get<Picture>()?.TakesTouches = true;
        Show();
    }

    private void Show()
    {
        if (Object.Get<Picture>() is { } picture)
            picture.Sprite = (_isOn ? OnSprite : OffSprite) ?? picture.Sprite;
    }
}
