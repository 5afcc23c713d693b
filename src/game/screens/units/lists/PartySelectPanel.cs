/*
 * Shows the chosen unit of the picker, or a placeholder if there is none. Set first swaps the two
 * objects and then either resets the level display or writes the unit's values through
 * PartyHelper. The panel keeps no reference to the unit, so Set must be called again after the
 * unit has changed.
 */
namespace Orvane.PartySelects;

/// <summary>The component of units/select_panel: the picker's chosen unit with its level and main values.</summary>
public sealed class PartySelectPanel : Component
{
    private readonly GameObject _character = null!;
    private readonly GameObject _placeholder = null!;
    /// <summary>
    /// The parent under which the unit's flipbook is created.
    /// </summary>
    private readonly GameObject _selectedPartyRoot = null!;
    private readonly Picture _elementIcon = null!;
    private readonly Picture _typeIcon = null!;
    private readonly Text _displayNameText = null!;
    private readonly Text _titleText = null!;
    private readonly Text _currentLevelText = null!;
    private readonly Text _maxLevelText = null!;
    private readonly Text _experienceText = null!;
    private readonly Picture _experienceBar = null!;
    private readonly Text _costText = null!;
    private readonly Text _lifeText = null!;
    private readonly Text _combatAttackText = null!;
    private readonly Text _strikeAttackText = null!;
    private readonly Text _magicPowerText = null!;
    private readonly Picture _lifeGradeIcon = null!;
    private readonly Picture _combatAttackGradeIcon = null!;
    private readonly Picture _strikeAttackGradeIcon = null!;
    private readonly Picture _magicPowerGradeIcon = null!;

    /// <summary>Null empties the panel.</summary>
    public void Set(Party? party)
    {
        SetCurrentCharacterObject(party is not null);
        if (party is null)
            RemoveCurrentCharacter();
        else
            SetPartyHelper(party);
    }

    /// <summary>
    /// Exactly one of the two objects is active after each call.
    /// </summary>
    private void SetCurrentCharacterObject(bool isShown) => (_character.ActiveSelf, _placeholder.ActiveSelf) = (isShown, !isShown);

    /// <summary>
    /// Resets only the level texts and the experience bar. The other texts and icons keep the last
    /// unit's values until SetPartyHelper writes them again.
    /// </summary>
    private void RemoveCurrentCharacter()
    {
        (_currentLevelText.Content, _maxLevelText.Content) = ("-", "");
        _experienceBar.IsEnabled = false;
    }

    private void SetPartyHelper(Party party)
    {
        // The flipbook needs the unit's assets. For a pressed icon, the picker goes through
        // PartyHelper.RequestAssets before it calls Set.
        PartyHelper.CreateFlipbook(_selectedPartyRoot, party, showRarity: true);
        PartyHelper.SetElementTypeIcon(_elementIcon, party);
        // The strike type is read from the spec, that is from the current evolution stage, while
        // the neighbouring calls take the unit.
        PartyHelper.SetStrikeTypeSquareIcon(_typeIcon, party.SpecForm);
        PartyHelper.SetDisplayName(_displayNameText, party);
        PartyHelper.SetTitle(_titleText, party);
        PartyHelper.SetLevelWithMaxLevel(_currentLevelText, _maxLevelText, party);
        PartyHelper.SetExperienceBar(_experienceBar, party);
        PartyHelper.SetExperienceText(_experienceText, party);
        PartyHelper.SetCost(_costText, party);
        PartyHelper.SetLife(_lifeText, party);
        PartyHelper.SetCombatAttack(_combatAttackText, party);
        PartyHelper.SetStrikeAttack(_strikeAttackText, party);
        PartyHelper.SetMagicPower(_magicPowerText, party);
        // Life, combat attack, strike attack and magic power each have a number above and a grade
        // icon here. Both must be written for the same unit, or the panel would mix two units.
        PartyHelper.SetLifeGrade(_lifeGradeIcon, party);
        PartyHelper.SetCombatAttackGrade(_combatAttackGradeIcon, party);
        PartyHelper.SetStrikeAttackGrade(_strikeAttackGradeIcon, party);
        PartyHelper.SetMagicPowerGrade(_magicPowerGradeIcon, party);
    }
}
