namespace Orvane.PartyTops;

/// <summary>The view of the unit tab. The page that it shows is the current deck.</summary>
public sealed class PartyTop : RootObject
{
    /// <summary>The area of the deck button, which the tutorial points at.</summary>
    public readonly BoxCollider tutorialTapArea = null!;

    private readonly UnitTile _currenLeaderIcon = null!;
    private readonly GameObject _partyGardenRoot = null!;
    private readonly Template _garden = null!;
    private readonly ScrollPage scrollPage = null!;
    private readonly PartyTopBalloon balloon = null!;
    private readonly Text _teamText = null!;

    private List<PartyGarden> _partyGardens = [];

    private static Deck Deck => GameData.Instance.Parties.Deck;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _partyGardens = ListHelper.Fill(
            _partyGardenRoot, _garden, Enumerable.Range(0, Consts.DeckCount),
            (PartyGarden garden, int deckId) => garden.Set(deckId, balloon), name: deckId => $"Garden{deckId}");
        scrollPage.Resize();
        Reload();
        base.WillAppear(parameter, completion);
    }

    public override void Appear()
    {
        MusicHelper.PlayMainBGM();
        FlipbookAnimation.PressedParty.Add(PartyGardenAnimation.ResetAnimation);
    }

    public override void Disappear()
    {
        FlipbookAnimation.PressedParty.Remove(PartyGardenAnimation.ResetAnimation);
        GameData.Instance.Save();
    }

    /// <summary>Shows the leader and the current deck, and rebuilds the gardens whose cats have changed.</summary>
    public void Reload()
    {
        _currenLeaderIcon.Set(GameData.Instance.Parties.Leader?.SpecForm);
        foreach (var garden in _partyGardens)
            garden.Reload();
        scrollPage.MovePage(Deck.CurrentId, immediately: true);
        OnChangedPage();
    }

    public void OnPressTeamBtn() =>
        Open<DeckSelectController>(new DeckSelectParameter { deckId = scrollPage.Page, isVisibleUnitBonus = true });

    private void OnChangedPage()
    {
        var page = Deck.CurrentId = scrollPage.Page;
        _teamText.Content = $"チーム{page + 1}";
        foreach (var (deckId, garden) in _partyGardens.Index())
        {
            garden.StopBalloonRoutine();
            garden.ShowFlipbook(Math.Abs(page - deckId) <= 1);
        }
    }

    private void OnPressListBtn() => Open<PartyListController>();
    private void OnPressSellBtn() => Open<PartySellController>();
    private void OnPressLeaderChangeBtn() => Open<LeaderChangeController>();
    private void OnPressPowerUpBtn() => Open<PartySelectController>(new PartySelectParameter { selectedCharacter = balloon.selectedParty });

    private void Open<T>(ControllerParameter? parameter = null)
        where T : PopupController =>
        PopupController.Create<T>(parameter, OnCovered);

    private void OnCovered(IControllerTransitionStatus status, IController? popup)
    {
        foreach (var garden in _partyGardens)
        {
            garden.StopBalloonRoutine();
            garden.ShowFlipbook(false);
        }
    }
}
