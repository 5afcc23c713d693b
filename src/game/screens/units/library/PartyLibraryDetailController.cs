/*
 * Makes sure that the page has a spec and requests the assets of the cat it belongs to. The
 * parameter travels from OnWillAppear through OnRequestAssets to the view, and the last two cast
 * it without a null check, so the default must be filled in first.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>The catalogue's page about one evolution stage of a cat.</summary>
public sealed class PartyLibraryDetailController : PopupController
{
    private const int DefaultSpecId = 1;

    public static string PrefabName => "PartyLibraryDetail";

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new PartyLibraryParamiter { partySpecForm = Asset.Load<PartySpecForm>(DefaultSpecId)! };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var specId = ((PartyLibraryParamiter)parameter!).partySpecForm.id;
        // A spec is only one stage, so the family that contains it is looked up. Entries of Forms
        // can be null, hence the conditional access.
        foreach (var family in Asset.LoadAll<PartyForm>().Where(family => family.Forms.Any(spec => spec?.id == specId)))
            Form.AddToRequest<PartyForm>(family.id, Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }
}

public sealed class PartyLibraryParamiter : ControllerParameter
{
    public required PartySpecForm partySpecForm;
}
