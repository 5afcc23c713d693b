using Orvane.Assets;

namespace Orvane;

/// <summary>Base class of the popups that raise one unit. They take a <see cref="PartyParameter"/>.</summary>
public abstract class PartyGrowthController : PopupController
{
    /// <summary>The asset name of the popup's effect, or null.</summary>
    protected virtual string? Effect => null;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new PartyParameter { selectedCharacter = GameData.Instance.Parties.Belongings[0] };
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        Form.AddToRequest<PartyForm>(((PartyParameter)parameter!).selectedCharacter!.Id, Asset.DependencyMode.All);
        if (Effect is not null)
            Asset.AddToRequest(Effect, Asset.DependencyMode.None);
        base.OnRequestAssets(parameter, completion);
    }
}
