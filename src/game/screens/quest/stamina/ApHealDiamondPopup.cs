/*
 * Previews a full AP recovery paid with diamonds, and carries it out. WillAppear works out the
 * figures and changes nothing; OnPressOK checks the current balance and AP, then has GameData do
 * the recovery.
 */
namespace Orvane.ApHealDiamondPopups;

/// <summary>Shows the player's diamonds and AP before and after a full recovery.</summary>
public sealed class ApHealDiamondPopup : RootObject
{
    private const int Price = Consts.RequiredPricedCoinToApHeal;

    private readonly Text _messageText = null!;
    private readonly Text _hasDiamond = null!;
    private readonly Text _willDiamond = null!;
    private readonly Text _hasAP = null!;
    private readonly Text _willAP = null!;
    private readonly Text _healAP = null!;

    private static User Player => GameData.Instance.Player;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var stamina = Player.Stamina;
        // Adds one full bar, capped at the limit, but does not lower a value that already exceeds
        // it. With a maximum of 50 and a limit of 100, 20 becomes 70, 80 becomes 100 and 120 stays
        // 120.
        var healed = Math.Min(stamina.Value + stamina.MaxValue, Math.Max(stamina.Value, Stamina.LimitedValue));
        _messageText.Content = $"ダイヤを<color='red'>{Price}個</color>使用して、\nAPを全回復しますか？";
        UIHelper.SetNumber(_hasDiamond, Player.PricedCoin);
        UIHelper.SetNumber(_willDiamond, Player.PricedCoin - Price);
        UIHelper.SetNumber(_hasAP, stamina.Value);
        UIHelper.SetNumber(_willAP, healed);
        _healAP.Content = $"(+{healed - stamina.Value})";
        base.WillAppear(parameter, completion);
    }

    public void OnPressOK()
    {
        if (Player.PricedCoin < Price)
        {
            ApHealHelper.CreateJumpShopDialog();
            return;
        }
        // Turns back before the diamonds are spent when AP has no room left.
        if (Player.Stamina.IsLimitedValue)
        {
            PopupHelper.PopupStaminaLimit();
            return;
        }
        SoundFXHelper.Play("ApHeal");
        GameData.Instance.HealApWithPricedCoin();
        ClosePopup(notifyParent: false);
    }
}
