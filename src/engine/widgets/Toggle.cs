namespace Orvane.Engine;

/// <summary>Is on or off, shows it by its picture, and changes when it is tapped.</summary>
[Element("Toggle", typeof(Picture))]
public sealed class Toggle : Component, ISelectable, IPointerClick
{
    private bool _isOn;

    /// <summary>Gets the new value, whoever has changed it.</summary>
    public Signal<bool> Changed { get; } = new();
    public bool IsInteractable { get; set; } = true;

    /// <summary>The pictures for on and off; none keeps the usual one.</summary>
    public Sprite? OnSprite { get; set; }

    /// <inheritdoc cref="OnSprite"/>
    public Sprite? OffSprite { get; set; }

    /// <summary>Set from code it works like a tap, but only when the value differs.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
                return;
            SetQuietly(value);
            Changed.Invoke(value);
        }
    }

    /// <summary>Shows a value that everybody knows already.</summary>
    public void SetQuietly(bool isOn)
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
