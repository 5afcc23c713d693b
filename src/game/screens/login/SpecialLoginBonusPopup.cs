/*
 * Steps through a special bonus's animations in a coroutine that waits for a press and then for
 * the close button. WillAppear stores the bonus, lists its presents and creates the effect; Appear
 * starts Show, which reads the stored bonus and so depends on WillAppear having run. In each round
 * SetCloseBtn reveals the button and raises _isWaitingOnPress, and OnPressCloseBtn lowers it to
 * let the loop go on. After the last round the popup closes and the main music plays.
 */
namespace Orvane.SpecialLoginBonuses;

/// <summary>Shows a special bonus's presents and plays its animations, each of which the player ends with the close button.</summary>
public sealed class SpecialLoginBonusPopup : RootObject
{
    private readonly SpecialLoginBonusEffect _effect = null!;
    private readonly GameObject _closeBtn = null!;
    private readonly Text _closeBtnText = null!;
    private readonly GameObject _tapHint = null!;
    private readonly Text _titleText = null!;
    private readonly GameObject _rewards = null!;
    private readonly Template _rewardTemplate = null!;
    private bool _isWaitingOnPress;
    private SpecialLoginBonus _bonus = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _bonus = ((SpecialLoginBonusParamator)parameter!).loginBonus;
        _titleText.Content = _bonus.title;
        ListHelper.Fill(_rewards, _rewardTemplate, _bonus.Presents, (RewardIcon icon, Present present) => icon.Set(present.GetContent()));
        _effect.CreateLoginBonusStampFlipbook(_bonus.prefab);
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => Start(Show());

    private IEnumerator<Wait> Show()
    {
        foreach (var (index, animation) in _bonus.Animations.Index())
        {
            _closeBtn.ActiveSelf = false;
            // With 3 animations, indices 0 and 1 offer the next one and index 2 offers to close.
            _closeBtnText.Content = index == _bonus.Animations.Length - 1 ? "閉じる" : "次へ";
            _effect.Play(animation.animationName);
            if (animation.cv.Length > 0)
                SoundCVHelper.Play(animation.cv);
            yield return Wait.Seconds(1, Clock.Real);

            SoundFXHelper.Play("TreasureGain");
            _tapHint.ActiveSelf = true;
            yield return Wait.Until(() => Game.Events.PressBegan);
            // Has to come before the wait below, which would end at once if _isWaitingOnPress were
            // still false.
            SetCloseBtn();
            yield return Wait.While(() => _isWaitingOnPress);
        }
        ClosePopup(notifyParent: true);
        MusicHelper.PlayMainBGM();
    }

    private void SetCloseBtn()
    {
        if (_effect.ButtonAnchor is { } anchor)
            _closeBtn.Position = anchor.Position;
        (_tapHint.ActiveSelf, _closeBtn.ActiveSelf, _isWaitingOnPress) = (false, true, true);
    }

    private void OnPressCloseBtn() => _isWaitingOnPress = false;
}
