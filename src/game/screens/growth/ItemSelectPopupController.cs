using Orvane.ItemSelectPopups;

namespace Orvane;

/// <summary>The item box: usable items and evolution materials.</summary>
public sealed class ItemSelectPopupController : PopupController
{
    public static string PrefabName => "ItemSelectPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.EvolutiveItems.AddAssetToRequest(Asset.DependencyMode.None);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<ItemSelectPopup>()!.Refresh();
        completion(ControllerTransitionStatus.Completed);
    }

    private void OnPressCloseBtn() => OnClose();
}
