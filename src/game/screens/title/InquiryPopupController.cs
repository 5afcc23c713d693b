namespace Orvane;

/// <summary>Offers the topics of a support mail.</summary>
public sealed class InquiryPopupController : PopupController
{
    public static string PrefabName => "InquiryPopup";

    private void OnPressCloseBtn() => OnClose();
}
