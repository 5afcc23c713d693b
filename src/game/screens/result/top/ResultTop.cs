/*
 * Drives the result screen as one chain of coroutines. WillAppear stores the battle parameter and
 * the result and shows the rank as it was before the battle; Appear starts Reveal, which plays the
 * steps in order and finally swaps the hurry button for the OK button. Animations go through
 * Animate and take their timing from shared fields, which OnPress changes midway. Popups hold up
 * the sequence through _isPopupOpen, which ShowPopup sets and OnPopupClosed clears.
 */
using System.Numerics;

namespace Orvane.ResultTops;

/// <summary>Reveals the result step by step: stars, best time, reward popups, rank, coins and items. A tap speeds up the rest.</summary>
public sealed class ResultTop : RootObject
{
    private const float PositionShift = 50;
    private const double StarInterval = 0.4;
    private const double ItemPopupDelay = 1;

    private readonly ResultBackdrop _backdrop = null!;
    private readonly GameObject _cats = null!;
    private readonly Picture[] _stars = null!;
    private readonly Picture[] _lights = null!;
    private readonly Text _completedTimeText = null!;
    private readonly GameObject _highScoreIcon = null!;
    private readonly GameObject _rankArea = null!;
    private readonly Text _rankText = null!;
    private readonly Text _experienceIncreaseText = null!;
    private readonly Text _experienceText = null!;
    private readonly Text _experienceForRankingUpText = null!;
    private readonly Picture _experienceBar = null!;
    private readonly RankUpEffect _rankUpEffect = null!;
    private readonly GameObject _itemArea = null!;
    private readonly GameObject _normalCoinRateIcon = null!;
    private readonly Text _normalCoinRateText = null!;
    private readonly Text _gainedNormalCoinText = null!;
    private readonly ScrollView _itemView = null!;
    private readonly GameObject _itemPages = null!;
    private readonly Template _itemTemplate = null!;
    private readonly GameObject _noItems = null!;
    private readonly GameObject _hurryButton = null!;
    private readonly GameObject _okButton = null!;

    private BattleParameter _param = null!;
    private ResultData _result = null!;
    /// <summary>
    /// While this is true, the reveal stands still.
    /// </summary>
    private bool _isPopupOpen;
    /// <summary>
    /// Not constants, because OnPress changes these two and _speed in mid-reveal. A tween that is
    /// already running keeps the values it was started with.
    /// </summary>
    private double _transitionTime = 0.3;
    private double _delayTime = 0.2;

    /// <summary>The share of the experience bar that fills in a second.</summary>
    private double _speed = 0.4;

    private Chapter Chapter => _param.Chapter!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        (_param, _result) = ((BattleParameter)parameter!, ResultData.Instance);
        PlatFormAchievement(_param.questParameter);
        PrepareInfo();
        PrepareRankArea();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        Start(Reveal());
    }

    /// <summary>Speeds up the reveal, and leaves the screen once it has ended.</summary>
    internal void OnBackKey() => (_okButton.ActiveSelf ? _okButton : _hurryButton).Get<Button>()!.Press.Invoke();

    /// <summary>
    /// Ends the wait in ShowPopup. The slate popup gets it as its onClose callback, since it closes
    /// without notifying its parent.
    /// </summary>
    internal void OnPopupClosed() => _isPopupOpen = false;

    /// <summary>The bar is full if the rank requires nothing, as the highest may.</summary>
    private static float RateOf(int rank, float experience) =>
        Rank.GetExperienceForRankingUp(rank) is > 0 and var required ? experience / required : 1;

    private static void PlatFormAchievement(QuestParameter? quest)
    {
        // A null quest or world does not match, so the unlock needs a normal quest in a completed
        // world.
        if (quest is { quest.QuestType: QuestType.Normal, world: { } world } && world.IsComplete())
            GameSocialAchievement.UnlockWorldAchievement(world.No);
    }

    private static void SetScale(GameObject target, float scale) => target.LocalScale = new Vector3(scale, scale, 1);

    /// <summary>
    /// Drops a star into place: at 0 it is transparent and 6 times its size, at 0.5 it is 3.5
    /// times, and at 1 it is opaque and at normal size.
    /// </summary>
    private static void OnUpdateStar(Picture star, Picture light, float value)
    {
        star.Color = light.Color = Color.White.WithAlpha(value);
        SetScale(star.Object, 6 - 5 * value);
    }

    private void PrepareInfo()
    {
        _backdrop.Set(Chapter);
        // Zip ends with the shorter side, so surplus places stay empty and surplus parties are not
        // shown.
        foreach (var (root, party) in _cats.Children.Zip(_result.Parties))
            PartyHelper.CreateFlipbook(root, party, animate: cat => cat.Play("glad", loop: true, times: 1));
        _completedTimeText.Content =
            UIHelper.TimeFormat(Chapter.RecentTime, isMilliSecond: true, isZeroPadding: true, isEmptyIfZero: false);
    }

    private void PrepareRankArea()
    {
        _experienceIncreaseText.Content = $"+{_result.Rank.GainedExperience}";
        // The result already holds the new rank, so the display starts from the previous one and
        // SetExperience moves it on.
        OnUpdateExperience(_result.Rank.PreviousRank, _result.Rank.PreviousExperience);
    }

    /// <summary>
    /// Wait.For holds back a step until the one before has ended. The OK button comes last, and
    /// until then the back key presses the hurry button.
    /// </summary>
    private IEnumerator<Wait> Reveal()
    {
        yield return Wait.For(SetStar());
        yield return Wait.For(SetHighScoreBalloon());
        yield return Wait.For(SetPopupWindowQueue());
        yield return Wait.For(SetRankArea());
        yield return Wait.For(SetItemArea());
        SetActiveOkBtn();
    }

    private IEnumerator<Wait> SetStar()
    {
        // Take limits the stars to those earned in this run; with 0 the step ends at once.
        foreach (var (star, light) in _stars.Zip(_lights).Take(Chapter.RecentStarCount))
        {
            SoundFXHelper.Play("ResultStar", delay: 0.3f);
            yield return Animate(_transitionTime, Ease.InCirc, value => OnUpdateStar(star, light, value));
            yield return Wait.Seconds(StarInterval);
        }
    }

    /// <summary>A guest fought in the host's chapter, so its best time is the host's.</summary>
    private IEnumerator<Wait> SetHighScoreBalloon()
    {
        // The best time already includes this run, so equality means a new record or one that was
        // matched.
        if (_param.IsMasterClient && Chapter.BestTime == Chapter.RecentTime)
            yield return PopIn(_highScoreIcon, _transitionTime, Ease.OutBack);
    }

    private IEnumerator<Wait> SetPopupWindowQueue()
    {
        foreach (var open in ResultPopupQueue.Create(_param, _result))
            yield return ShowPopup(open);
    }

    private IEnumerator<Wait> SetRankArea()
    {
        yield return SlideIn(_rankArea);
        yield return SetIncome();
        yield return Wait.For(SetExperience());
    }

    private Tween SetIncome()
    {
        _experienceIncreaseText.Object.ActiveSelf = true;
        // Delayed like the tween, so that sound and turn start together. NextExperience or
        // SetExperience stops it.
        SoundFXHelper.Play("Progress", (float)_delayTime);
        return Animate(_transitionTime / 2, Ease.Linear, OnUpdateIncome);
    }

    /// <summary>Turns the gained experience around its vertical axis.</summary>
    private void OnUpdateIncome(float turns) => _experienceIncreaseText.Object.LocalScale = new Vector3(MathF.Cos(turns * MathF.Tau), 1, 1);

    private IEnumerator<Wait> SetExperience()
    {
        var rank = _result.Rank;
        var from = rank.PreviousExperience;
        // Going from rank 3 with 80 points to rank 5 with 30 fills 80 to full, then 0 to full for
        // rank 4, and the line after the loop fills 0 to 30. Without a new rank, the loop is
        // skipped and that line does it all.
        for (var current = rank.PreviousRank; current < rank.Value; current++, from = 0)
        {
            yield return IncreaseExperience(current, from, Rank.GetExperienceForRankingUp(current));
            yield return Wait.For(NextExperience(current + 1));
        }
        yield return IncreaseExperience(rank.Value, from, rank.Experience);
        SoundFXHelper.Stop("Progress");
    }

    /// <summary>
    /// The time follows the share of the bar, not the points: from 0.25 to 0.75 takes 0.5 / 0.4 =
    /// 1.25 seconds, or 0.05 after a tap. At a rank that requires nothing both rates are 1, so the
    /// time is 0.
    /// </summary>
    private Tween IncreaseExperience(int rank, int from, int to) => Animate(
        (RateOf(rank, to) - RateOf(rank, from)) / _speed, Ease.Linear, part => OnUpdateExperience(rank, float.Lerp(from, to, part)));

    /// <summary>Celebrates a new rank and empties the bar for it.</summary>
    private IEnumerator<Wait> NextExperience(int rank)
    {
        SoundFXHelper.Stop("Progress");
        SoundFXHelper.Play("RankUp");
        AdTrackManager.Instance.TracEventWithParam(AdTrackManager.EventType.Rankup, "rank", rank);
        UIHelper.SetNumber(_rankText, rank);
        _rankUpEffect.CreateRankUpFlipbook(rank - 1);
        // A tap does not shorten this wait, which has to last as long as the animation.
        yield return Wait.Seconds(RankUpEffect.AnimationTime);
        CloseRankUpEffect(rank);
    }

    private void CloseRankUpEffect(int rank)
    {
        _rankUpEffect.OnFinishedAnimation();
        OnUpdateExperience(rank, 0);
    }

    private void OnUpdateExperience(int rank, float experience)
    {
        UIHelper.SetNumber(_rankText, rank);
        UIHelper.SetNumber(_experienceText, (int)MathF.Round(experience));
        _experienceForRankingUpText.Content = $"/{Rank.GetExperienceForRankingUp(rank)}";
        // Uses the unrounded value, so the bar moves smoothly while the number goes up in whole
        // points.
        _experienceBar.Fill = RateOf(rank, experience);
    }

    private IEnumerator<Wait> SetItemArea()
    {
        yield return SlideIn(_itemArea);
        yield return SetCoin();
        yield return Wait.For(SetItemIcon());
    }

    private Tween SetCoin()
    {
        var stars = Chapter.RecentStarCount;
        _normalCoinRateIcon.ActiveSelf = stars > 0;
        // Indexed by the star count, so the table needs an entry for 0 as well.
        _normalCoinRateText.Content =
            UIHelper.Format("{0} ×{1}", UIHelper.GetRarityCharacters(stars), Consts.NormalCoinStarBonusRates[stars]);
        // Counts up in double, because a float cannot hold every whole number above 16,777,216.
        // With 300 coins, 0.5 shows 150.
        return Animate(_transitionTime, Ease.InSine, part =>
            _gainedNormalCoinText.Content = UIHelper.WithComma((int)Math.Round((double)_result.NormalCoin * part)));
    }

    private IEnumerator<Wait> SetItemIcon()
    {
        foreach (var (content, openPopup) in PrepareItemPage())
        {
            var icon = _itemTemplate.Instantiate(_itemPages);
            icon.Get<RewardIcon>()!.Set(content);
            // Called before the one-frame wait, so the new icon is already at scale 0 and does not
            // flash at full size.
            var popIn = PopIn(icon, _transitionTime / 2, Ease.InCirc);
            yield return Wait.Frame;
            _itemView.NormalizedPosition = 1;
            yield return popIn;
            if (openPopup is null)
                continue;
            yield return Wait.Seconds(ItemPopupDelay);
            yield return ShowPopup(openPopup);
        }
        _noItems.ActiveSelf = _itemPages.Children.Count == 0;
    }

    /// <summary>The drops in display order. A slate piece or a unit is followed by its own popup.</summary>
    private IEnumerable<(Content Content, Action? OpenPopup)> PrepareItemPage()
    {
        foreach (var item in _result.EvolutiveItems.Where(item => item.Form is not null))
            yield return (ContentManager.GetContent(ResourceType.EvolutiveItem, item.Id, item.Count), null);
        foreach (var item in _result.CustomizeItems.Where(item => item.Form is not null))
            yield return (ContentManager.GetContent(ResourceType.CustomizeItem, item.Id, item.Count), null);
        foreach (var item in _result.SpecialQuestItems)
            yield return (ContentManager.GetContent(ResourceType.SpecialQuestItem, item.ItemId, item.Count), null);
        foreach (var piece in _result.SlatePieces.Where(piece => piece.Form is not null))
        {
            var popup = ResultPopupQueue.Open<ResultSlatePopupController>(new ResultSlatePopupParameter { onClose = OnPopupClosed });
            yield return (new Content(default, piece.Id, 1) { icon = piece.Icon }, popup);
        }
        foreach (var unit in _result.AdventReward)
        {
            // This popup notifies its parent on closing, so it gets no callback.
            var popup = ResultPopupQueue.OpenReward(ResourceType.Party, unit.Id, 1, text: "");
            yield return (ContentManager.GetContent(ResourceType.Party, unit.Id, 1), popup);
        }
    }

    private void SetActiveOkBtn()
    {
        _hurryButton.ActiveSelf = false;
        _okButton.ActiveSelf = true;
    }

    private Wait ShowPopup(Action open)
    {
        // Set before opening: if the popup closed at once, a later assignment would overwrite the
        // cleared flag and the wait would not end.
        _isPopupOpen = true;
        open();
        return Wait.While(() => _isPopupOpen);
    }

    private Tween PopIn(GameObject target, double seconds, Ease ease)
    {
        target.ActiveSelf = true;
        SetScale(target, 0);
        return Animate(seconds, ease, scale => SetScale(target, scale));
    }

    private Tween SlideIn(GameObject area)
    {
        // The position is read before Show(0) moves the area, as the slide must end there.
        // Inactive graphics are included, so that those switched on later have been faded in too.
        var (rest, graphics) = (area.LocalPosition, area.AllInChildren<Graphic>(includeInactive: true));
        area.ActiveSelf = true;
        // Applied at once, because the tween begins after a delay and the area would stand at its
        // end position until then.
        Show(0);
        return Animate(_transitionTime, Ease.InSine, Show);

        void Show(float part)
        {
            // At 0 the area is 50 to the right, at 0.5 it is 25, and at 1 it is at rest.
            area.LocalPosition = rest + new Vector3((1 - part) * PositionShift, 0, 0);
            foreach (var graphic in graphics)
                graphic.Color = graphic.Color.WithAlpha(part);
        }
    }

    private Tween Animate(double seconds, Ease ease, Action<float> update) => Tween.Value(this, 0, 1, seconds, ease, update, _delayTime);

    /// <summary>
    /// Affects the animations that start from now on; a second press changes nothing more.
    /// </summary>
    private void OnPress() => (_transitionTime, _delayTime, _speed) = (0.1, 0.1, 10);

    private void OnPressOkBtn() => Frameworks.Controller.Create<ResultUnitController>(_param);
}
