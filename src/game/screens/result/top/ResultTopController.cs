/*
 * Queues the assets of the first result screen and hands back presses and popup closings on to its
 * view. OnRequestAssets reads what to load from the shared ResultData, so that must be filled
 * before the screen is requested. The parameter must be a BattleParameter with a chapter.
 */
namespace Orvane;

/// <summary>The first screen after a won battle. It takes the <see cref="BattleParameter"/> and shows the saved result.</summary>
public sealed class ResultTopController : AppController
{
    public static string PrefabName => "ResultTop";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var result = ResultData.Instance;
        ResultBackdrop.AddToRequest(((BattleParameter)parameter!).Chapter!);
        result.AddEvolutiveItemsToRequest();
        result.AddCustomizeItemsToRequest();
        result.AddAdventPresentToRequest();
        result.AddSlateToRequest(Asset.DependencyMode.All);
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey() => GetRootObject<ResultTops.ResultTop>()!.OnBackKey();

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        // The view hears of the closed popup before the base class receives the completion.
        GetRootObject<ResultTops.ResultTop>()!.OnPopupClosed();
        base.OnWillCloseOverlappedPopup(completion);
    }
}
