using Orvane.DeckSelects;
using Orvane.Stages;

namespace Orvane;

/// <summary>A deck for a single-player battle, with the helper's slot below it.</summary>
public sealed class QuestSingleDeckPage : QuestDeckPage
{
    private const int HelpSlotId = 6;

    private readonly DeckPartyPanel _help = null!;
    private readonly Text _helpOwnerText = null!;
    private readonly GameObject _helpMissionBadge = null!;
    private readonly GameObject _totalBonus = null!;
    private readonly Text _totalBonusText = null!;

    private PartyParameter _helpParam = null!;
    private UIEvent<DeckPartyPanel>? _helpEvent;
    private ChallengeArea? _challengeArea;

    protected override IEnumerable<DeckPartyPanel> Panels => base.Panels.Append(_help);

    /// <summary>The page shows the helper chosen in <paramref name="helpParam"/> and, in a challenge, the units' bonuses.</summary>
    public void InitializeHelp(PartyParameter helpParam, UIEvent<DeckPartyPanel> helpEvent, ChallengeArea? challengeArea)
    {
        (_helpParam, _helpEvent, _challengeArea) = (helpParam, helpEvent, challengeArea);
        _totalBonus.ActiveSelf = challengeArea is not null;
        foreach (var panel in Panels)
            panel.IsVisibleUnitBonus = challengeArea is not null;
    }

    public override void Set()
    {
        base.Set();
        SetHelp(_helpParam.friend);
    }

    private void SetHelp(Friend? helper)
    {
        _help.SetSimplePanel(HelpSlotId, helper?.Party, isFriend: true, _helpEvent);
        _helpOwnerText.Content = helper?.name ?? "";
        _totalBonusText.Content = $"討伐pt +{PartyHelper.GetBonusValue(ComputeUnitBonus(helper?.Party))}%";
        SetBondBonusButton(helper is null ? Units : [.. Units, helper.Party]);
        SetHelpMissionBadge(isSlotEmpty: helper is null);
    }

    private float ComputeUnitBonus(Party? helper) =>
        Units.Sum(party => ChallengeInfo.ComputeUnitBonusRate(party, _challengeArea, isFriend: false))
        + ChallengeInfo.ComputeUnitBonusRate(helper, _challengeArea, isFriend: true);

    private void SetHelpMissionBadge(bool isSlotEmpty) => _helpMissionBadge.ActiveSelf = isSlotEmpty
        && MissionData.Instance.Missions.Existing.Any(
            mission => mission is { GroupType: MissionGroup.QuestClearWithHelp, IsCompleted: false, RewardHasBeenReceived: false });
}
