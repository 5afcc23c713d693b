using Orvane.PartySells;

namespace Orvane;

/// <summary>The screen on which the player exchanges units for coins and medals.</summary>
public sealed class PartySellController : PopupController
{
    public static string PrefabName => "PartySell";

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<PartySell>()!.ResetIcon();
        base.OnWillCloseOverlappedPopup(completion);
    }
}
