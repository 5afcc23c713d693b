/*
 * Opens the present box as a popup, adding the assets its presents need before the base class
 * handles the request.
 */
namespace Orvane;

/// <summary>The present box popup.</summary>
public sealed class PresentListController : PopupController
{
    public static string PrefabName => "PresentList";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Presents.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}
