using Orvane.PresentListPopups;

namespace Orvane;

/// <summary>Reports what was received from the present box, or why nothing was. Takes a <see cref="PresentListPopupParameter"/>.</summary>
public sealed class PresentListPopupController : PopupController
{
    public static string PrefabName => "PresentListPopup";

    public override void OnBackKey() => GetRootObject<PresentListPopup>()!.OnPressOkBtn();
}
