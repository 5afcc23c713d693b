namespace Orvane.Battles;

/// <summary>Shows the price of a continue and the player's diamonds.</summary>
public sealed class GameOverPopup : RootObject
{
    private readonly Text? _message;
    private readonly Text _pricedCoin = null!;
    private readonly Button _continueBtn = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var coins = GameData.Instance.Player.PricedCoin;
        _message?.Content = UIHelper.Format(_message.Content, Consts.RequiredPricedCoinToContinue);
        _pricedCoin.Content = $"所持ダイヤ：{coins}個";
        _continueBtn.IsInteractable = coins >= Consts.RequiredPricedCoinToContinue;
        Battle.Instance.TimeScaleManager.Pause();
        base.WillAppear(parameter, completion);
    }

    public void OnPressContiune()
    {
        Battle.Instance.Continue();
        GameData.Instance.Achievement.RecordContinue();
        ClosePopup(notifyParent: false);
    }

    public void OnPressQuit()
    {
        Battle.Instance.OnPressQuit();
        ClosePopup(notifyParent: false);
    }
}
