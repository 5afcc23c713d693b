namespace Orvane;

/// <summary>Lists a kill-count event's rewards. Without a parameter it shows sample counts.</summary>
public sealed class KillCountEventRewardPopupController : PopupController
{
    public static string PrefabName => "KillCountEventRewardPopup";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new KillCountEventRewardPopupParameter(
            new KillCountEvent { Id = KillCountEvent.Current!.id, AllKillCount = 100, KillCount = 10 }, KillCountType.Personal);
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        ((KillCountEventRewardPopupParameter)parameter!).killCountEvent.Form!.AddToAssetRequest();
        FlipbookReference.DrRezo.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
