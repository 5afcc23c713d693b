/*
 * Offers CanCreate, which the popup queue checks before it opens the popup, and requests the
 * assets of the gained ships.
 */
namespace Orvane;

/// <summary>Announces a new ship.</summary>
public sealed class ResultShipPopupController : PopupController
{
    public static string PrefabName => "ResultShipPopup";
    public static bool CanCreate => ResultData.Instance.Ships.Length > 0;

    public override bool IsTappedThrough => true;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        ResultData.Instance.AddShipsToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
