using Offer = Orvane.Gacha;

namespace Orvane.Gachas;

/// <summary>The page of the point gacha. Its multi button offers as many draws as the player's points pay for.</summary>
public sealed class DuvereGachaPanel : NormalGachaPanel
{
    private readonly Text _duvereCoin = null!;

    protected override void OnCreated() => UIHelper.SetNumber(_duvereCoin, GameData.Instance.Player.DuvereCoin);

    protected override void SetSingle(Offer gacha) => SetButton(_singleGachaButton, _gachaCost, gacha.Form!);

    protected override void SetMulti(Offer gacha)
    {
        SetButton(_multiGachaButton, _multiGachaCost, gacha.Form!);
        _multiGachaLabel.Content = GachaHelper.GetMultiLabel(gacha.Form!);
    }

    private static void SetButton(Button button, Text cost, GachaForm form)
    {
        button.IsInteractable = form.IsExecutable();
        UIHelper.SetNumber(cost, form.Cost);
    }
}
