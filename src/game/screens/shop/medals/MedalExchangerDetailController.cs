/*
 * Requests the assets of the chosen gift for the detail popup, and defines the parameter that
 * carries the gift to the view.
 */
namespace Orvane;

public sealed class MedalExchangerDetailController : PopupController
{
    public static string PrefabName => "MedalExchangerDetail";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        // With null or another parameter type, only the base class's requests are made.
        if (parameter is MedalExchangerDetailParameter { selectedGift: var gift })
            ContentManager.AddAssetToRequest(gift.type, gift.form_id, Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }
}

public sealed class MedalExchangerDetailParameter : ControllerParameter
{
    public MedalGift selectedGift = new();
}
