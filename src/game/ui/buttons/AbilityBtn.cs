namespace Orvane.Commons;

/// <summary>A button with the name of an ability or an enemy action. Screens show its description while it is held.</summary>
public sealed class AbilityBtn : Component, IPointerDown, IPointerUp
{
    private readonly Text _displayNameText = null!;
    private Action<AbilityBtn>? _onPressDown;
    private Action<AbilityBtn>? _onPressUp;

    public string DisplayName => _displayNameText.Content;

    /// <summary>The same as <see cref="DisplayName"/>: one outlined label draws the name.</summary>
    public string DisplayName2 => DisplayName;
    public string Description { get; private set; } = "";

    public static AbilityBtn Create(
        AbilityForm ability, GameObject parent, Action<AbilityBtn>? onPressDown, Action<AbilityBtn>? onPressUp) =>
        Create(ability.DisplayName, ability.Description, parent, onPressDown, onPressUp);

    public static AbilityBtn Create(
        string name, string description, GameObject parent, Action<AbilityBtn>? onPressDown, Action<AbilityBtn>? onPressUp)
    {
        var button = GlobalAssets.Instantiate<AbilityBtn>("AbilityBtnPrefab", parent);
        button.Set(name, description);
        (button._onPressDown, button._onPressUp) = (onPressDown, onPressUp);
        return button;
    }

    public void Set(string name, string description)
    {
        _displayNameText.Content = name;
        Description = description;
        SetSize();
    }

    /// <summary>Fits the button to its name now instead of at the end of the frame.</summary>
    public void SetSize() => Object.Rectangle!.LayOut();

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        SoundFXHelper.Play("Tap");
        _onPressDown?.Invoke(this);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer) => _onPressUp?.Invoke(this);
}
