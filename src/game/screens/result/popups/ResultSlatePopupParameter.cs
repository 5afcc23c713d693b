namespace Orvane;

public sealed class ResultSlatePopupParameter : ControllerParameter
{
    /// <summary>Called just before the popup closes.</summary>
    public Action? onClose;
}
