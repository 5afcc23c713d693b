/*
 * Requests the assets of the player's units before the list appears. When a popup above it closes,
 * the view redraws its lock marks, in case a unit's protection has changed meanwhile.
 */
using Orvane.PartyLists;

namespace Orvane;

/// <summary>The list of all the player's units.</summary>
public sealed class PartyListController : PopupController
{
    public static string PrefabName => "PartyList";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Parties.AddAssetToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        GetRootObject<PartyList>()!.ShowLocks();
        base.OnWillCloseOverlappedPopup(completion);
    }

    private void OnPressBackBtn() => Frameworks.Controller.Create<PartyTopController>();
}
