/*
 * Shows what a draw brought and offers the way back or another draw. WillAppear keeps the
 * parameter first, because the icons, the retry button and both button handlers read from it. One
 * unit gets a large animated view with its name and notes, while any other number fills two rows
 * of icons. SetRetryButton then adapts the retry button's price, icon and label to the kind of
 * gacha.
 */
namespace Orvane.GachaResults;

/// <summary>The view of a draw's result: the drawn units, and a button to draw again if the player can.</summary>
public sealed class GachaResult : RootObject
{
    /// <summary>
    /// A draw of 11 puts units 1 to 9 in the upper row and the last 2 in the lower one.
    /// </summary>
    private const int UpperIconCount = 9;

    public readonly BoxCollider tutorialTapArea = null!;

    private readonly Template _iconTemplate = null!;
    private readonly GameObject _single = null!;
    private readonly GameObject _multi = null!;
    private readonly GameObject _MultiIcons = null!;
    private readonly GameObject _MultiIconsBottom = null!;
    private readonly GameObject _icon = null!;
    private readonly Text _name = null!;
    private readonly GameObject _partyRoot = null!;
    private readonly GameObject _limitUpText = null!;
    private readonly GameObject _getBookText = null!;
    private readonly GameObject? _getCoinText;
    private readonly GameObject _newUnitText = null!;
    private readonly GameObject _retry = null!;
    private readonly Text _retryLabel = null!;
    private readonly Text _retryCost = null!;
    private readonly Picture _retryIcon = null!;
    private readonly GameObject _star3Badge = null!;
    private readonly GameObject _choiceCount = null!;
    private readonly Text _choiceCountText = null!;

    private readonly GachaDraw _draw = new();
    private GachaResultParameter _param = new();

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _param = (GachaResultParameter)parameter!;
        SetIcons(_param.partyList);
        SetRetryButton(_param.gacha);
        GachaResultData.Instance.Remove();
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => MusicHelper.PlayMainBGM();

    public void OnPressGachaConfirm() => _draw.Confirm(_param.gacha);

    /// <summary>
    /// Returns to the gacha screen with the type and id of the gacha just drawn, so that the same
    /// page can be chosen again.
    /// </summary>
    public void OnPressBackButton() =>
        Frameworks.Controller.Create<GachaController>(new GachaParameter { type = _param.type, gachaId = _param.gacha.Id });

    /// <summary>
    /// Only a length of exactly 1 takes the single view. An empty array counts as multi, with both
    /// rows empty and the lower one hidden.
    /// </summary>
    private void SetIcons(GachaResultParty[] units)
    {
        _single.ActiveSelf = units.Length == 1;
        _multi.ActiveSelf = units.Length != 1;
        if (units is not [var unit])
        {
            Fill(_MultiIcons, units.Take(UpperIconCount));
            Fill(_MultiIconsBottom, units.Skip(UpperIconCount));
            _MultiIconsBottom.ActiveSelf = units.Length > UpperIconCount;
            return;
        }
        // The book and coin notes need a unit that is at its maximum grade, and IsSurplusPresent
        // decides between them, so they never show together. The coin note also needs IsOverRare.
        _getBookText.ActiveSelf = unit is { IsMaxGradeUp: true, Party.IsSurplusPresent: true };
        _getCoinText?.ActiveSelf = unit is { IsMaxGradeUp: true, Party: { IsOverRare: true, IsSurplusPresent: false } };
        _newUnitText.ActiveSelf = unit.IsNew;
        // Only a repeated unit that was neither sold nor already at its maximum grade reports a
        // raised limit.
        _limitUpText.ActiveSelf = unit is { IsNew: false, Selled: false, IsMaxGradeUp: false };
        Fill(_icon, units);
        PartyHelper.SetTitleName(_name, unit.Party);
        PartyHelper.CreateFlipbook(_partyRoot, unit.Party);
    }

    private void Fill(GameObject parent, IEnumerable<GachaResultParty> units) =>
        ListHelper.Fill(parent, _iconTemplate, units, (GachaResultIcon icon, GachaResultParty unit) => icon.Set(unit));

    private void SetRetryButton(Gacha gacha)
    {
        // The early return leaves the button as it is, so the code below can rely on a form that
        // is executable and not the tutorial's.
        if (gacha.Form is not { } form || form is Gachas.Tutorial || !form.IsExecutable())
            return;
        // A limited ticket keeps its button even when ValidCount is false, since IsExecutable has
        // already been checked above.
        _retry.ActiveSelf = gacha.ValidCount || form is Gachas.LimitedTicket;
        var isMulti = _param.countType == GachaCountType.Multi;
        _retryCost.Content = form is Gachas.DuvereCoin ? $"{form.Cost}" : $"×{form.Cost}";
        switch (form)
        {
            case Gachas.DuvereCoin:
                _retryIcon.Sprite = Extend.Load(DuvereCoin.Type.Default)!.icon.Asset;
                // A single draw keeps the label the button already has.
                if (isMulti)
                    _retryLabel.Content = GachaHelper.GetMultiLabel(form);
                break;
            case Gachas.LimitedTicket:
                _retryIcon.Sprite = Extend.Load(form.ticketType)!.icon.Asset;
                break;
            // A single draw with priced coins matches no case, so its icon, badge and count stay
            // untouched.
            case Gachas.PricedCoin when isMulti:
                _star3Badge.ActiveSelf = form is Gachas.FixPricedCoin { isStar3Badge: true };
                GachaHelper.SetGachaCount(_choiceCount, _choiceCountText, gacha);
                break;
        }
    }
}
