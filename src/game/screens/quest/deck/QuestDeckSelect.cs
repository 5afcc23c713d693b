using Orvane.DeckSelects;
using Orvane.Stages;

namespace Orvane.QuestDeckSelects;

/// <summary>The view of the deck selection. Alone, it starts the battle; in multiplayer, it leads on to the rooms.</summary>
public sealed class QuestDeckSelect : RootObject
{
    public readonly BoxCollider tutorialTapArea = null!;

    private readonly Picture _areaBg = null!;
    private readonly Picture _stageElement = null!;
    private readonly Text _stageTitle = null!;
    private readonly Text _machineName = null!;
    private readonly Picture _machineIcon = null!;
    private readonly Text _machineLife = null!;
    private readonly Text _machineLifeLevel = null!;
    private readonly Text _initFood = null!;
    private readonly Text _initFoodLevel = null!;
    private readonly GameObject _deckPage = null!;
    private readonly Template _singlePage = null!;
    private readonly Template _multiPage = null!;
    private readonly ScrollPage _scrollPage = null!;
    private readonly Button _questStartButton = null!;
    private readonly Button _roomSearchButton = null!;
    private readonly Text _apCost = null!;
    private readonly GameObject _single = null!;
    private readonly GameObject _multi = null!;
    private readonly GameObject _caution = null!;
    private readonly GameObject _stamina = null!;
    private readonly GameObject _staminaBalloon = null!;
    private readonly GameObject _staminaNicoNicoBalloon = null!;
    private readonly GameObject _staminaCampaignBalloon = null!;

    /// <summary>The helper selection writes its choice into this.</summary>
    private readonly PartyParameter _helpParam = new();
    private QuestParameter _questParam = null!;
    private IReadOnlyList<QuestDeckPage> _pages = [];
    private bool _startingBattle;
    private int _shownPrice;

    public Party? Helper => _helpParam.selectedCharacter;

    private static Deck Decks => GameData.Instance.Parties.Deck;

    private int Price => _questParam.Chapter!.Form!.ConsumeAp;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        _questParam = (QuestParameter)parameter!;
        if (_questParam.battleMode == BattleMode.Single)
            AppearSingleDeck();
        else
            AppearMultiDeck();
        QuestHelper.SetChapterTitle(_stageTitle, _stageElement, _questParam.Chapter!);
        SetBackground();
        _scrollPage.Resize();
        _scrollPage.MovePage(Decks.CurrentId, immediately: true);
        ReApper();
        base.WillAppear(parameter, completion);
    }

    public override void Appear() => MusicHelper.PlayMainBGM();

    public override void Disappear() => PartyIcon.Team = null;

    /// <summary>Shows the current decks, helper and ship, any of which a popup may have changed.</summary>
    public void ReApper()
    {
        foreach (var page in _pages)
            page.Set();
        OnWillChangeScrollPage();
    }

    /// <summary>The tutorial calls this directly, so it does not depend on the button.</summary>
    public void OnPressStartButton()
    {
        if (_startingBattle)
            return;
        Decks.CurrentId = _scrollPage.Page;
        // The campaign may have begun or ended while the screen was open.
        if (Price != _shownPrice)
        {
            PrefabControllerActivator.SharedInstance.PressGate.IgnoreDoubleClick();
            ShowPrice();
            return;
        }
        if (GameData.Instance.Player.Stamina.Value < Price)
        {
            ApHealHelper.CreateApHealPopup();
            return;
        }

        if (_helpParam.friend is { followable: false })
            GameData.Instance.Achievement.RecordFollowerHelp();
        SetStarting(true);
        SoundFXHelper.Play("launch");
        Start(BattleController.Challenge(SoloBattle.CreateParameter(_questParam, _helpParam.friend), onCancel: () => SetStarting(false)));
    }

    /// <summary>Returns to the quest's screen with the chapter's details open.</summary>
    public void OnPressCloseButton()
    {
        if (_startingBattle)
            return;
        var quest = _questParam;
        switch (quest.Chapter!.Type)
        {
            case QuestType.Advent:
                Frameworks.Controller.Create<AdventAreaSelectController>(quest);
                break;
            case QuestType.Running:
                Frameworks.Controller.Create<RunningAreaSelectController>(
                    quest, (_, _) => PopupController.Create<RunningChapterDetailController>(quest));
                break;
            case QuestType.Challenge:
                ChallengeQuestController.Create(quest, (_, _) => PopupController.Create<ChallengeDetailController>(quest));
                break;
            default:
                AreaSelectController.Create(quest, (_, _) => PopupController.Create<ChapterDetailController>(quest));
                break;
        }
    }

    private void AppearSingleDeck()
    {
        var challenge = _questParam.Area as ChallengeArea;
        var helpEvent = new UIEvent<DeckPartyPanel> { onPress = OnPressHelpPanel, onLongPress = OnLongPressHelpPanel };
        _helpParam.isVisibleUnitBonus = challenge is not null;
        foreach (var page in CreatePages<QuestSingleDeckPage>(_singlePage))
            page.InitializeHelp(_helpParam, helpEvent, challenge);
        ShowPrice();
        StaminaBar.Create(_stamina);
        _multi.ActiveSelf = false;
    }

    private void ShowPrice()
    {
        _shownPrice = Price;
        QuestHelper.SetApBalloon(_apCost, _questParam.Chapter!, _staminaBalloon, _staminaNicoNicoBalloon, _staminaCampaignBalloon);
    }

    private void AppearMultiDeck()
    {
        CreatePages<QuestMultiDeckPage>(_multiPage);
        _single.ActiveSelf = false;
    }

    private List<T> CreatePages<T>(Template template)
        where T : QuestDeckPage
    {
        var slotEvent = new UIEvent<DeckPartyPanel> { onPress = OnPressPartyPanel, onLongPress = OnLongPressPartyPanel };
        var pages = ListHelper.Fill(
            _deckPage, template, Enumerable.Range(0, Consts.DeckCount), (T page, int deckId) => page.Initialize(deckId, slotEvent),
            name: deckId => $"Deck{deckId}");
        _pages = pages;
        return pages;
    }

    private void SetBackground() =>
        _areaBg.Sprite = _questParam.Area?.AreaSelectBg ?? _questParam.Chapter!.Form!.BattleBgs.LastOrDefault() ?? _areaBg.Sprite;

    /// <summary>What the ship will have in the battle. It is not yet known which of the cats go into a room.</summary>
    private DefenseLineStatus Forecast(Ship ship)
    {
        Party?[] parties = _questParam.battleMode == BattleMode.Single ? [.. Decks[_scrollPage.Page], Helper] : [];
        return DefenseLineStatus.Forecast(ship, _questParam.Chapter!, parties, GameData.Instance.TreasurePowers.CalculateEffects());
    }

    private void SetShip(Ship ship)
    {
        var status = Forecast(ship);
        ShipHelper.SetDisplayName(_machineName, ship);
        ShipHelper.SetIcon(_machineIcon, ship);
        UIHelper.SetNumber(_machineLife, status.life);
        UIHelper.SetNumber(_initFood, status.initialMoney);
        ShipHelper.SetBracketedLevel(_machineLifeLevel, ship, ShipEquipmentType.Life);
        ShipHelper.SetBracketedLevel(_initFoodLevel, ship, ShipEquipmentType.InitialMoney);
    }

    private void SetStarting(bool isStarting)
    {
        _startingBattle = isStarting;
        _scrollPage.ScrollRect.IsEnabled = !isStarting;
        _scrollPage.Locked = isStarting;
        foreach (var button in Object.AllInChildren<Button>(includeInactive: true))
            button.IsLocked = isStarting;
    }

    /// <summary>A deck cannot fight if it is empty or already has the helper's kind of cat.</summary>
    private void SetStartButton()
    {
        var isDistinct = CheckDuplicatedParty();
        _caution.ActiveSelf = !isDistinct;
        _questStartButton.IsInteractable = _roomSearchButton.IsInteractable = isDistinct && !PartyHelper.DeckEmptyCheck(_scrollPage.Page);
    }

    /// <summary>False if the shown deck has the helper's kind of cat. With a helper, that deck also becomes the current one.</summary>
    private bool CheckDuplicatedParty()
    {
        if (Helper is not { } helper)
            return true;
        Decks.CurrentId = _scrollPage.Page;
        return !Array.Exists(Decks.Current, party => party?.Id == helper.Id);
    }

    private void OnWillChangeScrollPage()
    {
        SetFlipbookEnabled(_scrollPage.Page);
        SetShip(GameData.Instance.Ships.Current!);
        SetStartButton();
    }

    /// <summary>Only the pages that a swipe can reveal are animated.</summary>
    private void SetFlipbookEnabled(int current)
    {
        foreach (var (index, page) in _pages.Index())
            page.ShowFlipbook(Math.Abs(index - current) <= 1);
    }

    private void OnPressPartyPanel(DeckPartyPanel panel)
    {
        if (_startingBattle)
            return;
        PartyIcon.Team = [.. Decks[_scrollPage.Page]];
        PopupController.Create<DeckChangePartyController>(new DeckSelectParameter
        {
            selectedCharacter = panel.Party,
            deckId = _scrollPage.Page,
            slotId = panel.SlotId,
            isVisibleUnitBonus = _questParam.IsChallenge,
        });
    }

    private void OnLongPressPartyPanel(DeckPartyPanel panel) => ShowDetail(panel, isMine: true);
    private void OnLongPressHelpPanel(DeckPartyPanel panel) => ShowDetail(panel, isMine: false);

    private void ShowDetail(DeckPartyPanel panel, bool isMine)
    {
        if (!_startingBattle && panel.Party is { } party)
            PartyDetailController.Show(party, isMine);
    }

    private void OnPressHelpPanel(DeckPartyPanel panel)
    {
        if (_startingBattle)
            return;
        PartyIcon.Team = [.. Decks[_scrollPage.Page]];
        PopupController.Create<HelpSelectController>(_helpParam);
    }

    private void OnPressShipChangeBtn()
    {
        if (!_startingBattle)
            PopupController.Create<ShipChangeController>(new ShipChangeParameter { forecast = Forecast });
    }

    private void OnPressStageInfoBtn()
    {
        if (!_startingBattle)
            PopupController.Create<ChapterDetailMiniController>(_questParam);
    }

    private void OnPressRoomSelectButton()
    {
        if (_startingBattle)
            return;
        Decks.CurrentId = _scrollPage.Page;
        Frameworks.Controller.Create<RoomSelectController>(_questParam);
    }
}
