/*
 * Shows the party's growth after the battle and decides how the result is left. Appear starts
 * Grow, which runs the panels' animations side by side and loops a sound until the last one is
 * over. The next button sets a flag and then takes the same path as OK and the back key. That path
 * either opens the friend popup, whose closing lets the controller leave, or closes the controller
 * and refreshes the player itself.
 */
namespace Orvane.ResultUnits;

public sealed class ResultUnit : RootObject
{
    private readonly ResultBackdrop _backdrop = null!;
    private readonly ResultPartyPanel[] _panels = null!;
    private readonly GameObject _nextBtn = null!;
    private readonly GameObject _okBtn = null!;

    private BattleParameter _param = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (BattleParameter)parameter!;
        _backdrop.Set(_param.Chapter!);
        // Slots beyond the party's size yield null, which hides their panel: with two units, the
        // third panel and those after it disappear.
        foreach (var (slot, panel) in _panels.Index())
            panel.Set(ResultData.Instance.Parties.ElementAtOrDefault(slot));
        // Going on takes the master client and a chapter whose form has a next one. In all other
        // cases OK is shown, so exactly one of the two buttons is active.
        _nextBtn.ActiveSelf = _param.IsMasterClient && _param.Chapter!.Form!.Next is not null;
        _okBtn.ActiveSelf = !_nextBtn.ActiveSelf;
        _param.questParameter!.isSkipChapterSelect = false;
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => Start(Grow());

    /// <summary>
    /// The screen can go before Grow reaches its own stop, and the looping sound would then play
    /// on.
    /// </summary>
    public override void Disappear() => SoundFXHelper.Stop("Progress");

    private IEnumerator<Wait> Grow()
    {
        SoundFXHelper.Play("Progress", forced: false, loop: true, delay: 0);
        // ToList starts each visible panel's animation once, right here. A lazy query would start
        // them again whenever it was enumerated.
        var routines = _panels.Where(panel => panel.Object.ActiveSelf).Select(panel => panel.SetExperience()).ToList();
        yield return Wait.Until(() => routines.TrueForAll(routine => routine.IsOver));
        SoundFXHelper.Stop("Progress");
    }

    private void OnPressNextBtn()
    {
        _param.questParameter!.isSkipChapterSelect = true;
        OnPressOkBtn();
    }

    internal void OnPressOkBtn()
    {
        SoundFXHelper.Stop("Progress");
        if (_param.Friend is { followable: true } && GameData.Instance.Player.CanFollows())
        {
            // The popup refreshes the player and its closing leaves the result, so neither is done
            // here.
            PopupController.Create<ResultFriendPopupController>(_param);
            return;
        }
        GetController<ResultUnitController>().Close();
        ResultUnitController.RefreshPlayer(Net.RequestingLevel.MustWithoutLoading, LoadingType.None);
    }
}
