namespace Orvane.Commons;

/// <summary>Shows the "on" or the "off" graphics of the toggle on the same object. Each graphic is optional.</summary>
[Needs(typeof(Toggle))]
public sealed class ToggleSwitch : Component
{
    private readonly Picture? _offImage;
    private readonly Text? _offText;
    private readonly Text? _onText;
    private Toggle _toggle = null!;

    protected override void OnCreated() => _toggle = Object.Get<Toggle>()!;

    /// <summary>Polls the toggle, because screens set its initial value without raising its event.</summary>
    protected override void OnLate()
    {
        _offImage?.IsEnabled = !_toggle.IsOn;
        _offText?.IsEnabled = !_toggle.IsOn;
        _onText?.IsEnabled = _toggle.IsOn;
    }
}
