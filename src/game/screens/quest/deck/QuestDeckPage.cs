using Orvane.DeckSelects;
using Orvane.Stages;

namespace Orvane;

/// <summary>One deck of the deck selection and, in a single-player battle, the helper's slot below it.</summary>
public sealed class QuestDeckPage : Component
{
    private const int HelpSlotId = 6;

    private readonly DeckPartyPanel[] _panel = null!;
    private readonly DeckPartyPanel _help = null!;
    private readonly Text _helpOwnerText = null!;
    private readonly GameObject _helpMissionBadge = null!;
    private readonly Text _teamNameText = null!;
    private readonly GameObject _totalBonus = null!;
    private readonly Text _totalBonusText = null!;
    private readonly BondBonusButton _bondBonusButton = null!;

    private int _deckId;
    private ChallengeArea? _challengeArea;
    private UIEvent<DeckPartyPanel>? _slotEvent;
    private UIEvent<DeckPartyPanel>? _helpEvent;

    /// <summary>With a challenge area the page shows the units' bonuses. Without a helper event it has no helper slot.</summary>
    public void Initialize(int deckId, ChallengeArea? challengeArea, UIEvent<DeckPartyPanel> slotEvent, UIEvent<DeckPartyPanel>? helpEvent)
    {
        (_deckId, _challengeArea, _slotEvent, _helpEvent) = (deckId, challengeArea, slotEvent, helpEvent);
        _teamNameText.Content = PartyHelper.GetDeckTab(deckId);
        _help.Object.ActiveSelf = helpEvent is not null;
        _totalBonus.ActiveSelf = challengeArea is not null;
        foreach (var panel in _panel.Append(_help))
            panel.IsVisibleUnitBonus = challengeArea is not null;
    }

    public void Refresh(Friend? helper)
    {
        var deck = GameData.Instance.Parties.Deck[_deckId];
        foreach (var (slot, panel) in _panel.Index())
            panel.SetSimplePanel(slot, deck[slot], isFriend: false, _slotEvent);
        _help.SetSimplePanel(HelpSlotId, helper?.Party, isFriend: true, _helpEvent);
        _helpOwnerText.Content = helper?.name ?? "";
        _helpMissionBadge.ActiveSelf = helper is null && HasHelperMission();
        _totalBonusText.Content = $"討伐pt +{PartyHelper.GetBonusValue(ComputeUnitBonus(deck, helper?.Party))}%";
        SetBondBonusButton(helper is null ? deck : [.. deck, helper.Party]);
    }

    public void ShowFlipbook(bool isShown)
    {
        foreach (var panel in _panel.Append(_help))
            panel.ShowFlipbook(isShown);
    }

    private static bool HasHelperMission() => Array.Exists(
        MissionData.Instance.Missions.Belongings,
        mission => mission is { GroupType: MissionGroup.QuestClearWithHelp, IsCompleted: false, RewardHasBeenReceived: false });

    private float ComputeUnitBonus(Party?[] deck, Party? helper) =>
        deck.Sum(party => ChallengeInfo.ComputeUnitBonusRate(party, _challengeArea, isFriend: false))
        + ChallengeInfo.ComputeUnitBonusRate(helper, _challengeArea, isFriend: true);

    private void SetBondBonusButton(Party?[] units) =>
        _bondBonusButton.Set(units, () => PopupController.Create<BondBonusListPopupController>(new BondBonusParameter { parties = units }));
}
