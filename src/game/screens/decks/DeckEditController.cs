namespace Orvane;

/// <summary>Base class of the popups that change a deck. They take a <see cref="DeckSelectParameter"/>.</summary>
public abstract class DeckEditController : PopupController
{
    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        parameter ??= new DeckSelectParameter();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.Parties.AddAssetToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
