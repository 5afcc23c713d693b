namespace Orvane;

/// <summary>The medal exchange. A <see cref="GachaParameter"/> names the gacha page to which its back button leads.</summary>
public sealed class MedalExchangerController : MenuController
{
    public static string PrefabName => "MedalExchanger";

    protected override FooterStatus Tab => FooterStatus.Gacha;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        GameData.Instance.MedalGifts.AddToRequest(Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }

    public void OnPressBackBtn() => Create<GachaController>(parameter as GachaParameter);

    public override void OnBackKey() => OnPressBackBtn();
}
