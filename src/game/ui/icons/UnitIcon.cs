namespace Orvane.Commons;

/// <summary>Base class of the tappable icons in unit, enemy, item and catalogue lists.</summary>
public abstract class UnitIcon : Component, IPointerDown
{
    private static readonly Color InvalidColor = new(0.5f, 0.5f, 0.5f);

    protected readonly UnitTile _tile = null!;
    protected readonly Text _levelLabel = null!;
    protected readonly Picture _icon = null!;
    private readonly GameObject _badge = null!;
    private readonly Text _badgeText = null!;
    private readonly GameObject _selected = null!;
    private bool _valid = true;
    private bool _wasLongPressed;

    public Button Button => Object.Get<Button>()!;

    /// <summary>Whether the selection rim is shown.</summary>
    public bool Selected
    {
        get => _selected.ActiveSelf;
        set => _selected.ActiveSelf = value;
    }

    /// <summary>An invalid icon is darkened. It can still be pressed.</summary>
    public bool Valid
    {
        get => _valid;
        set
        {
            _valid = value;
            _icon.Color = Object.Get<Picture>()!.Color = value ? Color.White : InvalidColor;
        }
    }

    public static T Create<T>(GameObject? parent, string templateName)
        where T : UnitIcon => GlobalAssets.Instantiate<T>(templateName, parent);

    public void SetBadge(int value)
    {
        UIHelper.SetNumber(_badgeText, value);
        _badge.ActiveSelf = true;
    }

    public void HideBadge() => _badge.ActiveSelf = false;

    /// <summary>Shows a placeholder in place of the portrait.</summary>
    public void SetBlank(Sprite? sprite) => UIHelper.SetSprite(_icon, sprite);

    public void HideLevel() => _levelLabel.IsEnabled = false;

    /// <summary>Destroys the icon's object.</summary>
    public new void Destroy() => Object.Destroy();

    void IPointerDown.OnPointerDown(PointerEvent pointer) => _wasLongPressed = false;

    protected abstract void RaisePress();

    /// <summary>Returns whether a callback handled the long press.</summary>
    protected abstract bool RaiseLongPress();

    protected static bool Raise<T>(Action<T>? callback, T icon)
    {
        callback?.Invoke(icon);
        return callback is not null;
    }

    /// <summary>The release that ends a handled long press does not also count as a tap.</summary>
    private void OnPressIcon()
    {
        if (!_wasLongPressed)
            RaisePress();
        _wasLongPressed = false;
    }

    private void OnLongPressIcon() => _wasLongPressed = RaiseLongPress();
}
