/*
 * Fills the day cells from the sheet in the parameter, then runs a coroutine that stamps today's
 * cell and waits for a press. WillAppear does the filling and starts Stamp, which calls OnStamped
 * right after the stamp and OnTapped one frame after the press, so subclasses can add their own
 * steps there. The coroutine hides the close button at its start, so an override of OnTapped has
 * to see to it that ActiveCloseBtn is called in the end.
 */
namespace Orvane.LoginBonuses;

/// <summary>Shows a login sheet, stamps today's cell and waits for a tap.</summary>
public abstract class LoginSheetPopup : RootObject
{
    protected readonly DailyBonus[] _dailyBonusList = null!;
    protected readonly LoginBonusStampEffect _stampEffect = null!;
    protected readonly GameObject _closeBtn = null!;
    protected readonly GameObject _tapHint = null!;

    /// <summary>True until the player has tapped after the stamp.</summary>
    public bool isWaitingTap { get; private set; } = true;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var sheet = (LoginSheetParameter)parameter!;
        // The inner clamp counts the cells in use, at least 1, so an empty sheet still gives index
        // 0. With 7 cells, 5 bonuses and a sheetIndex of 9, the last used index is 4 and today
        // becomes 4.
        var today = Math.Clamp(sheet.sheetIndex, 0, Math.Clamp(sheet.loginBonuses.Length, 1, _dailyBonusList.Length) - 1);
        foreach (var (index, cell) in _dailyBonusList.Index())
        {
            cell.Object.ActiveSelf = index < sheet.loginBonuses.Length;
            if (cell.Object.ActiveSelf)
                cell.Set(sheet.loginBonuses[index], index, isToday: index == today);
            cell.SetStamp(index < today);
        }
        Start(Stamp(_dailyBonusList[today]));
        base.WillAppear(parameter, completion);
    }

    public void ActiveCloseBtn() => _closeBtn.ActiveSelf = true;

    protected virtual void OnStamped() { }

    protected virtual void OnTapped() => ActiveCloseBtn();

    protected virtual void OnPressCloseBtn() => ClosePopup(notifyParent: true);

    /// <summary>Fills a text from the text table with the name of a reward. Empty without a reward.</summary>
    protected static string Mention(string format, LoginBonus? bonus) =>
        bonus is null ? "" : string.Format(null, format, bonus.GetContent().DisplayName);

    private IEnumerator<Wait> Stamp(DailyBonus cell)
    {
        _closeBtn.ActiveSelf = false;
        yield return Wait.Seconds(1, Clock.Real);
        _stampEffect.CreateLoginBonusStampFlipbook(cell.IconPosition);
        OnStamped();
        yield return Wait.Seconds(1, Clock.Real);
        _tapHint.ActiveSelf = true;
        yield return Wait.Until(() => Game.Events.PressBegan);
        (isWaitingTap, _tapHint.ActiveSelf) = (false, false);
        // Lets the frame of the press pass, so that OnTapped does not open anything within it.
        yield return Wait.Frame;
        OnTapped();
    }
}
