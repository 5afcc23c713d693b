/*
 * Runs the result screen within the gacha tab. It makes sure that a parameter exists, requests the
 * units' assets before the view uses them, and sends both the back button and the back key to the
 * view's own handler.
 */
namespace Orvane;

public sealed class GachaResultController : MenuController
{
    public static string PrefabName => "GachaResult";

    public override bool FollowsTaps => true;

    protected override FooterStatus Tab => FooterStatus.Gacha;

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        // Opened without a result, the screen falls back to the first gacha and no units, so the
        // view's cast still succeeds.
        parameter ??= new GachaResultParameter(GameData.Instance.Gachas[0], []);
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        // A single unit is shown as an animated flipbook and requests all dependencies; several
        // units appear only as icons and request fewer.
        var isSingle = parameter is GachaResultParameter { partyList.Length: 1 };
        GachaHelper.AddUnitsToRequest(parameter, isSingle ? Asset.DependencyMode.All : Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public void OnPressBackBtn() => GetRootObject<GachaResults.GachaResult>()?.OnPressBackButton();

    public override void OnBackKey()
    {
        if (GameData.Instance.Player.IsTutorialFinished)
            OnPressBackBtn();
    }
}
