/*
 * Hands abilities to the cats in the current battle through the ship's status. Both effects ignore
 * a status that is not the ship's, walk IBattle.Instance.Parties past its empty slots and call
 * GiveAbilities, so the battle and its parties must exist first. They differ in selection: one
 * filters by cat traits and skips cats already in partyAbilities, the other takes the members of a
 * bond without that test.
 */
using Orvane.Battles;

namespace Orvane.StatusEffects;

/// <summary>Grants abilities to matching cats, unless the ship already grants them some.</summary>
public sealed class AbilityAttachParties : StatusEffectForm
{
    // The value None matches every cat.
    private readonly ElementType _elementType;
    private readonly UnitType _unitType = UnitType.None;
    private readonly GenderType _genderType = GenderType.None;
    private readonly AbilityContainers _abilities = new();

    protected override void DoModify(UnitStatus target, float value)
    {
        if (target is not DefenseLineStatus ship)
            return;
        foreach (var party in IBattle.Instance.Parties)
        {
            // The key is the id of the cat's record, not of the party.
            if (party is not null && Matches(party.SpecForm) && !ship.partyAbilities.ContainsKey(party.SpecForm.id))
                ship.GiveAbilities(party.SpecForm, _abilities.Forms);
        }
    }

    /// <summary>
    /// The three filters must all pass; one left at None does not restrict.
    /// </summary>
    private bool Matches(PartySpecForm cat) =>
        (_elementType == ElementType.None || cat.elementType == _elementType)
        && (_unitType == UnitType.None || cat.type == _unitType)
        && (_genderType == GenderType.None || cat.gender == _genderType);
}

/// <summary>Grants abilities to the cats of a bond, in addition to those the ship already grants.</summary>
public sealed class BondBonusAttachParties : StatusEffectForm
{
    private readonly BondBonusContainer _bondBonus = new();
    private readonly AbilityContainers _abilities = new();

    public BondBonusForm? BondBonus => _bondBonus.Form;

    protected override void DoModify(UnitStatus target, float value)
    {
        // Without a bond form there are no members to look up, so nothing is granted.
        if (target is not DefenseLineStatus ship || BondBonus is not { } bond)
            return;
        foreach (var party in IBattle.Instance.Parties)
        {
            if (party is not null && bond.PartyIds.Contains(party.Id))
                ship.GiveAbilities(party.SpecForm, _abilities.Forms);
        }
    }
}
