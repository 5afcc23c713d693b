/*
 * Passes four values with their grades, and the strike type's icon, from one Party to the widgets
 * through PartyHelper.
 */
namespace Orvane.MedalExchangers;

/// <summary>The main values of an offered unit with their grades.</summary>
public sealed class GiftStatus : Component
{
    private readonly Text lifeText = null!;
    private readonly Picture lifeGradeIcon = null!;
    private readonly Text combatAttackText = null!;
    private readonly Picture combatAttackGradeIcon = null!;
    private readonly Text strikeAttackText = null!;
    private readonly Picture strikeAttackGradeIcon = null!;
    private readonly Text magicPowerText = null!;
    private readonly Picture magicPowerGradeIcon = null!;
    private readonly Picture strikeTypeIcon = null!;

    /// <summary>
    /// The unit is not kept, so a later change to it shows only after another call. Text and grade
    /// of a value are set by separate helper calls, and a new value needs both. There is no branch
    /// for a missing unit, unlike in ResultPartyPanel.Set, so the caller must have one.
    /// </summary>
    public void Set(Party party)
    {
        PartyHelper.SetLife(lifeText, party);
        PartyHelper.SetLifeGrade(lifeGradeIcon, party);
        PartyHelper.SetCombatAttack(combatAttackText, party);
        PartyHelper.SetCombatAttackGrade(combatAttackGradeIcon, party);
        PartyHelper.SetStrikeAttack(strikeAttackText, party);
        PartyHelper.SetStrikeAttackGrade(strikeAttackGradeIcon, party);
        PartyHelper.SetMagicPower(magicPowerText, party);
        PartyHelper.SetMagicPowerGrade(magicPowerGradeIcon, party);
        PartyHelper.SetStrikeTypeIcon(strikeTypeIcon, party);
    }
}
