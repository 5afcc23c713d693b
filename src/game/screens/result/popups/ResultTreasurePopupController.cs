/*
 * Tells the popup queue through CanCreate whether there is a treasure to announce, and requests
 * the treasures' assets ahead of the base class's own request.
 */
namespace Orvane;

/// <summary>Announces a treasure that was found or improved.</summary>
public sealed class ResultTreasurePopupController : PopupController
{
    public static string PrefabName => "ResultTreasurePopup";
    public static bool CanCreate => ResultData.Instance.Treasures.Length > 0;

    public override bool IsTappedThrough => true;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        ResultData.Instance.AddTresureToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
