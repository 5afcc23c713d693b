using Orvane.Assets;

namespace Orvane;

/// <summary>Shows another player above two or three buttons. Takes a <see cref="FriendPopupParameter"/>.</summary>
public sealed class FriendPopupController : PopupController
{
    public static string PrefabName => "FriendPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        if (((FriendPopupParameter)parameter!).Friend!.Party is { } party)
            Form.AddToRequest<PartyForm>(party.Id, Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }
}
