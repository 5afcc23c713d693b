using System.Numerics;

namespace Orvane.Engine;

/// <summary>Raises <see cref="Press"/> when tapped. Its picture shows whether it is held or disabled.</summary>
[Element("Button", typeof(Picture))]
public sealed class Button : Component, ISelectable, IPointerDown, IPointerUp, IPointerExit, IPointerClick
{
    private bool _isInteractable = true;
    private bool _isHeld;
    private bool _isShownDimmed;
    private Sprite? _normalSprite;
    private Sprite? _shownSprite;

    /// <summary>Invoking this from code works even while the button is not interactable.</summary>
    public Signal Press { get; } = new();

    public bool IsInteractable
    {
        get => _isInteractable && !IsLocked;
        set
        {
            _isInteractable = value;
            Show();
        }
    }

    /// <summary>Ignores presses without looking disabled, for a screen that is about to be left.</summary>
    public bool IsLocked { get; set; }

    /// <summary>The sprite while the button is held, or null to keep the normal one.</summary>
    public Sprite? HeldSprite { get; set; }

    /// <summary>The sprite while the button is not interactable, or null to keep the normal one.</summary>
    public Sprite? DisabledSprite { get; set; }

    /// <summary>Multiplies the picture's colour while the button is held.</summary>
    public Color HeldTint { get; set; } = Color.White;
    public Color DisabledTint { get; set; } = Color.White;

    /// <summary>Whether the children fade while the button is not interactable.</summary>
    public bool DimsContent { get; init; } = true;

    /// <summary>How far the children move down while the button is held.</summary>
    public float PressedOffset { get; set; }

    void IPointerDown.OnPointerDown(PointerEvent pointer) => Hold(IsInteractable);
    void IPointerUp.OnPointerUp(PointerEvent pointer) => Hold(false);
    void IPointerExit.OnPointerExit(PointerEvent pointer) => Hold(false);

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (IsInteractable)
            Press.Invoke();
    }

    protected override void OnCreated()
    {
        if (Object.Get<Picture>() is { } picture)
            picture.TakesTouches = true;
        // The children did not exist yet when the template set IsInteractable.
        _isShownDimmed = false;
        Show();
    }

    protected override void OnDisabled() => Hold(false);

    private void Hold(bool isHeld)
    {
        if (_isHeld == isHeld)
            return;
        _isHeld = isHeld;
        Show();
        foreach (var child in Object.Children)
            child.LocalPosition += new Vector3(0, isHeld ? -PressedOffset : PressedOffset, 0);
    }

    private void Show()
    {
        if (Object.Get<Picture>() is { } picture)
        {
            // Other code may have replaced the sprite in the meantime.
            if (picture.Sprite != _shownSprite)
                _normalSprite = picture.Sprite;
            _shownSprite = !_isInteractable ? DisabledSprite ?? _normalSprite : _isHeld ? HeldSprite ?? _normalSprite : _normalSprite;
            if (picture.Sprite != _shownSprite)
                picture.Sprite = _shownSprite;
            picture.Tint = !_isInteractable ? DisabledTint : _isHeld ? HeldTint : Color.White;
        }
        if (_isShownDimmed == !_isInteractable)
            return;
        _isShownDimmed = !_isInteractable;
        foreach (var graphic in Object.AllInChildren<Graphic>(includeInactive: true))
            graphic.IsDimmed = _isShownDimmed && DimsContent && graphic.Object != Object;
    }
}
