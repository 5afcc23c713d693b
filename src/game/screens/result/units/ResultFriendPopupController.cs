using Orvane.Assets;

namespace Orvane;

/// <summary>Offers to follow the battle's helper. Closing it ends the result.</summary>
public sealed class ResultFriendPopupController : PopupController
{
    public static string PrefabName => "ResultFriendPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        if (parameter is BattleParameter { Friend.Party: { } unit })
            Form.AddToRequest<PartyForm>(unit.Id, Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
