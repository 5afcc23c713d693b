namespace Orvane;

public sealed class GachaController : MenuController
{
    public static string PrefabName => "Gacha";

    protected override FooterStatus Tab => FooterStatus.Gacha;

    public void OnPressMedalExchanger() => Create<MedalExchangerController>(GetRootObject<Gachas.Gacha>()?.OpenPage);
}
