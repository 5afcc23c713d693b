namespace Orvane.BondBonusListPopups;

/// <summary>The view that lists the bond bonuses which a group of units forms.</summary>
public sealed class BondBonusListPopup : RootObject
{
    private readonly GameObject _bondBonusRoot = null!;
    private readonly Template _panel = null!;
    private readonly GameObject _emptyNotice = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var parties = ((BondBonusParameter)parameter!).parties;
        ListHelper.Fill(
            _bondBonusRoot, _panel, BondBonusForm.CalculateDeck(parties),
            (BondBonusPanel panel, BondBonusForm bonus) => panel.Set(bonus, parties), _emptyNotice);
        base.WillAppear(parameter, completion);
    }
}
