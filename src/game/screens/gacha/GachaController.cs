namespace Orvane;

public sealed class GachaController : MenuController
{
    public static string PrefabName => "Gacha";

    protected override FooterStatus Tab => FooterStatus.Gacha;

    public override void OnBackKey()
    {
        if (GameData.Instance.Player.IsTutorialFinished)
            base.OnBackKey();
    }

    public void OnPressMedalExchanger()
    {
        if (IsForeground)
            Create<MedalExchangerController>();
    }
}
