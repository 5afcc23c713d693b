namespace Orvane;

public sealed class MedalExchangerController : MenuController
{
    public static string PrefabName => "MedalExchanger";

    protected override FooterStatus Tab => FooterStatus.Gacha;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.MedalGifts.AddToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public void OnPressBackBtn() => Create<GachaController>();

    public override void OnBackKey() => OnPressBackBtn();
}
