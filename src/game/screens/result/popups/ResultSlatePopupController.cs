namespace Orvane;

/// <summary>Shows a found piece taking its place on its slate.</summary>
public sealed class ResultSlatePopupController : PopupController
{
    public static string PrefabName => "ResultSlatePopup";

    public override bool IsTappedThrough => true;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        Asset.AddToRequest([SlateHelper.GetPrefabAssetName, SlateHelper.CompletePrefabAssetName], Asset.DependencyMode.None);
        // The slate depends on its pieces and on the unit that it grants.
        ResultData.Instance.AddSlateToRequest(Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }

    /// <summary>The back key is ignored until the animations have ended.</summary>
    public override void OnBackKey()
    {
        if (GetRootObject<ResultSlatePopups.ResultSlatePopup>()!.isFinishAnimation)
            base.OnBackKey();
    }
}
