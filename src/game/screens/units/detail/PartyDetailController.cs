using Orvane.Assets;

namespace Orvane;

/// <summary>The popup that shows everything about one unit. Takes a <see cref="PartyParameter"/>.</summary>
public sealed class PartyDetailController : PopupController
{
    public static string PrefabName => "PartyDetail";

    /// <summary>Opens the popup. The player can lock a unit of their own in it.</summary>
    public static void Show(Party party, bool isMine) =>
        Create<PartyDetailController>(new PartyParameter { selectedCharacter = party, isMine = isMine });

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new PartyParameter { selectedCharacter = GameData.Instance.Parties[0] };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        Form.AddToRequest<PartyForm>(((PartyParameter)parameter!).selectedCharacter!.Id, Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }
}
