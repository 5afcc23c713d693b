using System.Numerics;
using Orvane.Assets;
using Orvane.Belongings;

namespace Orvane.Commons;

/// <summary>The icon of a material or another belonging, with either its count or "owned/required".</summary>
public sealed class BelongingIcon : Component, IPointerDown, IPointerUp
{
    private const float EmptyOpacity = 0.25f;

    private static readonly Color ShortageColor = new(1, 0, 0);

    private readonly Picture _iconImage = null!;
    private readonly Text _numeratorCountText = null!;
    private readonly Text _requiredCountText = null!;
    private readonly GameObject _luck = null!;
    private readonly Text _belongingCountText = null!;
    private readonly GameObject _selected = null!;
    private Action<BelongingIcon>? _onPressDown;
    private Action<BelongingIcon>? _onPressUp;
    private IFormAccessible? _form;

    public Button Button => Object.Get<Button>()!;
    public IIconAccessible? Belonging { get; private set; }
    public Form? Form => _form?.BelongingForm;
    public INameAccessible? Name { get; private set; }

    /// <summary>Whether the selection rim is shown.</summary>
    public bool Selected
    {
        get => _selected.ActiveSelf;
        set => _selected.ActiveSelf = value;
    }

    /// <summary>Whether the shortage mark is shown.</summary>
    public bool IsLuck => _luck.ActiveSelf;

    /// <summary>Without <paramref name="onPressDown"/> the icon gives no press feedback.</summary>
    public static BelongingIcon Create(
        IIconAccessible? belonging, GameObject parent, bool showRequired, bool showOwned,
        Action<BelongingIcon>? onPressDown = null, Action<BelongingIcon>? onPressUp = null, IFormAccessible? form = null)
    {
        var icon = GlobalAssets.Instantiate<BelongingIcon>("BelongingIconPrefab", parent);
        (icon._onPressDown, icon._onPressUp) = (onPressDown, onPressUp);
        icon.Button.IsEnabled = icon.Object.Get<ButtonAnimation>()!.IsEnabled = onPressDown is not null;
        icon.Set(belonging, showRequired, showOwned);
        icon.SetForm(form);
        icon.SetName(belonging);
        return icon;
    }

    /// <summary>A null belonging leaves a faint, empty tile.</summary>
    public void Set(IIconAccessible? belonging, bool showRequired, bool showOwned)
    {
        Belonging = belonging;
        Object.Name = belonging is IFormAccessible record ? $"Belonging{record.Id}" : "Belonging";
        Object.Get<Picture>()!.Color = Color.White.WithAlpha(belonging is null ? EmptyOpacity : 1);
        UIHelper.SetSprite(_iconImage, belonging?.Icon);
        SetBelongingCount(belonging, showOwned);
        SetRequiredCount(belonging, showRequired);
    }

    /// <summary>Shows the count as "×3", unless it is 1.</summary>
    public void SetBelongingCount(IIconAccessible? belonging, bool show)
    {
        var count = (belonging as ICountAccessible)?.Count ?? 0;
        _belongingCountText.Content = GameText.Instance.GetRequiredCount(count);
        _belongingCountText.IsEnabled = show && count > 1;
    }

    /// <summary>Shows "owned/required", where the belonging's count is the required amount, and marks a shortage.</summary>
    public void SetRequiredCount(IIconAccessible? belonging, bool show)
    {
        if (!show || belonging is not ICountAccessible { Count: var required })
        {
            _numeratorCountText.IsEnabled = _requiredCountText.IsEnabled = _luck.ActiveSelf = false;
            return;
        }
        var owned = belonging.BelongingCount;
        _numeratorCountText.Content = GameText.Instance.GetBelongingCount(owned);
        _numeratorCountText.IsEnabled = owned >= 0;
        _numeratorCountText.Color = owned < required ? ShortageColor : Color.White;
        _numeratorCountText.Outline = owned < required ? Color.White : _requiredCountText.Outline;
        _requiredCountText.Content = GameText.Instance.GetDenominatorCount(required);
        _requiredCountText.IsEnabled = required >= 0;
        _luck.ActiveSelf = owned < required;
    }

    public void SetForm(IFormAccessible? form) => _form = form;

    public void SetName(IIconAccessible? belonging) => Name = belonging as INameAccessible;

    /// <summary>Moves "owned/required" from below the tile into its lower right corner.</summary>
    public void SetRequiredCountPositionRightUnder()
    {
        _numeratorCountText.Object.LocalPosition = new Vector3(14, -40, 0);
        _requiredCountText.Object.LocalPosition = new Vector3(45, -40, 0);
    }

    void IPointerDown.OnPointerDown(PointerEvent pointer) => Press(_onPressDown);

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        // On its own, the press-up callback is a tap handler, and starting to drag the page must not trigger it.
        var isTap = !pointer.IsCancelled && Vector2.Distance(pointer.Position, pointer.PressPosition) < EventSystem.DragThreshold;
        if (_onPressDown is not null)
            _onPressUp?.Invoke(this);
        else if (isTap)
            Press(_onPressUp);
    }

    private void Press(Action<BelongingIcon>? handler)
    {
        if (handler is null)
            return;
        SoundFXHelper.Play("Tap");
        handler(this);
    }
}
