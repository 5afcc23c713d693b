/*
 * Prepares the unit picker and keeps it current while other popups open above it. The parameter
 * object is shared state: this class puts the first choice in it, and the view writes each later
 * choice back to it.
 */
using Orvane.Assets;
using Orvane.PartySelects;

namespace Orvane;

/// <summary>The picker for the unit to power up or evolve. Takes a <see cref="PartySelectParameter"/>.</summary>
public sealed class PartySelectController : PopupController
{
    public static string PrefabName => "PartySelect";

    /// <summary>Opens the picker with the leader chosen, over another popup.</summary>
    public static void Show() => Create<PartySelectController>();

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        // A unit that the caller has already chosen is kept. The leader only fills a gap, and the
        // choice stays null if there is no leader either.
        parameter ??= new PartySelectParameter();
        ((PartySelectParameter)parameter).selectedCharacter ??= GameData.Instance.Parties.Leader;
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Parties.AddAssetToRequest(Asset.DependencyMode.WithChild);
        if (parameter is PartySelectParameter { selectedCharacter: { } party })
            Form.AddToRequest<PartyForm>(party.Id, Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        // The growth popups change the chosen unit itself, so its icon, its place in the order,
        // the panel and the buttons may be out of date by now.
        GetRootObject<PartySelect>()!.Reload();
        base.OnWillCloseOverlappedPopup(completion);
    }

    private void OnPressBackBtn() => Frameworks.Controller.Create<PartyTopController>();
}
