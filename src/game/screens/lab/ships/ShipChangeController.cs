namespace Orvane;

/// <summary>The popup in which the player picks the ship for the next battle. The screen below is notified of a change.</summary>
public sealed class ShipChangeController : PopupController
{
    public static string PrefabName => "ShipChange";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Ships.AddAssetToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
