/*
 * Lists a challenge area's bonus cats in one EventRewardGroup per rarity, with their bonuses
 * shown.
 */
using Orvane.Stages;

namespace Orvane.ChallengeBonusUnits;

/// <summary>The bonus cats by rarity, the rarest first.</summary>
public sealed class ChallengeBonusUnit : RootObject
{
    private readonly GameObject _contents = null!;
    private readonly Template _group = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var area = (ChallengeArea)((QuestParameter)parameter!).Area!;
        // Grouping keeps the order of the joined lists within a rarity, so cats from BonusParties
        // come before those from ExsistingBonusParties. A rarity without cats gets no group.
        var sections = area.BonusParties.Concat(area.ExsistingBonusParties).Select(form => new Party(form.id))
            .GroupBy(party => party.SpecForm.rarity).OrderByDescending(section => section.Key);
        ListHelper.Fill(_contents, _group, sections, (EventRewardGroup group, IGrouping<RarityType, Party> section) =>
        {
            group.Heading = UIHelper.GetRarityCharacters((int)section.Key);
            group.SetUnits(section, showsBonus: true);
        });
        base.WillAppear(parameter, completion);
    }
}
