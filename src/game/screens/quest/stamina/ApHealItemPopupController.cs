using Orvane.ApHealItemPopups;

namespace Orvane;

/// <summary>Lists the items that restore AP. It stays open, so that several can be used in a row.</summary>
public sealed class ApHealItemPopupController : PopupController
{
    public static string PrefabName => "ApHealItemPopup";

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<ApHealItemPopup>()!.SetItems();
        base.OnWillCloseOverlappedPopup(completion);
    }
}
