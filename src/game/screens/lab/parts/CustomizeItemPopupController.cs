/*
 * Requests the assets of the player's parts, with their dependencies, before the base class goes
 * on, because the view creates their icons as it appears.
 */
namespace Orvane;

/// <summary>The box of ship parts.</summary>
public sealed class CustomizeItemPopupController : PopupController
{
    public static string PrefabName => "CustomizeItemPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.CustomizeItems.AddAssetToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
