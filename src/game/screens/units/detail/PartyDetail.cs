using Orvane.Parties;

namespace Orvane.PartyDetails;

/// <summary>The view of the unit detail popup. A change of the lock takes effect when the popup closes.</summary>
public sealed class PartyDetail : RootObject
{
    private readonly PartyProfile _profile = null!;
    private readonly PartyTabs _tabs = null!;
    private readonly Picture _limitOverCount = null!;
    private readonly Picture _experienceBar = null!;
    private readonly Text _experienceText = null!;
    private readonly Text _currentLevelText = null!;
    private readonly Text _maxLevelText = null!;
    private readonly Text _costText = null!;
    private readonly Text _lifeText = null!;
    private readonly Text _combatAttackText = null!;
    private readonly Text _combatAttackIntervalText = null!;
    private readonly Text _attackTriggerRangeText = null!;
    private readonly Text _attackTriggerRangeBlastLabel = null!;
    private readonly Text _combatVelocityText = null!;
    private readonly Text _magicPowerText = null!;
    private readonly Text _strikeAttackText = null!;
    private readonly Text _strikeVelocityText = null!;
    private readonly Text _strikeMoveLengthText = null!;
    private readonly Picture _lifeGradeIcon = null!;
    private readonly Picture _combatAttackGradeIcon = null!;
    private readonly Picture _combatAttackIntervalGradeIcon = null!;
    private readonly Picture _attackTriggerRangeGradeIcon = null!;
    private readonly Picture _combatVelocityGradeIcon = null!;
    private readonly Picture _magicPowerGradeIcon = null!;
    private readonly Picture _strikeAttackGradeIcon = null!;
    private readonly Picture _strikeVelocityGradeIcon = null!;
    private readonly Picture _strikeMoveLengthGradeIcon = null!;
    private readonly Toggle _lockButton = null!;
    private readonly GameObject _myPartyInfo = null!;

    private Party _selectedCharacter = null!;
    private FlipbookAnimation? _selectedParty;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var shown = (PartyParameter)parameter!;
        var given = shown.selectedCharacter!;
        // A result that was read from the disk holds copies of the units, and locking a copy would have no effect.
        _selectedCharacter = (shown.isMine ? GameData.Instance.Parties.Find(given.Id) : null) ?? given;
        SetCurrentCharacter(_selectedCharacter);
        SetStatus(_selectedCharacter);
        _tabs.SetTabsArea(_selectedCharacter);
        _myPartyInfo.ActiveSelf = shown.isMine;
        _lockButton.SetWithoutNotify(_selectedCharacter.isProrected);
        base.WillAppear(parameter, completion);
    }

    private void SetCurrentCharacter(Party party)
    {
        _selectedParty = _profile.Set(party.SpecForm);
        PartyHelper.SetLevelWithMaxLevel(_currentLevelText, _maxLevelText, party);
        PartyHelper.SetExperienceBar(_experienceBar, party);
        PartyHelper.SetExperienceText(_experienceText, party);
        PartyHelper.SetLimitOverCount(_limitOverCount, party);
        PartyHelper.SetCost(_costText, party);
    }

    private void SetStatus(Party party)
    {
        PartyHelper.SetLife(_lifeText, party);
        PartyHelper.SetLifeGrade(_lifeGradeIcon, party);
        PartyHelper.SetCombatAttack(_combatAttackText, party);
        PartyHelper.SetCombatAttackGrade(_combatAttackGradeIcon, party);
        PartyHelper.SetCombatAttackInterval(_combatAttackIntervalText, party);
        PartyHelper.SetCombatAttackIntervalGrade(_combatAttackIntervalGradeIcon, party);
        PartyHelper.SetAttackTriggerRange(_attackTriggerRangeText, party);
        PartyHelper.SetAttackTriggerRangeLabel(_attackTriggerRangeBlastLabel, party);
        PartyHelper.SetAttackTriggerRangeGrade(_attackTriggerRangeGradeIcon, party);
        PartyHelper.SetCombatVelocity(_combatVelocityText, party);
        PartyHelper.CombatVelocityGrade(_combatVelocityGradeIcon, party);
        PartyHelper.SetMagicPower(_magicPowerText, party);
        PartyHelper.SetMagicPowerGrade(_magicPowerGradeIcon, party);
        PartyHelper.SetStrikeAttack(_strikeAttackText, party);
        PartyHelper.SetStrikeAttackGrade(_strikeAttackGradeIcon, party);
        PartyHelper.SetStrikeVelocity(_strikeVelocityText, party);
        PartyHelper.SetStrikeVelocityGrade(_strikeVelocityGradeIcon, party);
        PartyHelper.SetStrikeMoveLength(_strikeMoveLengthText, party);
        PartyHelper.SetStrikeMoveLengthGrade(_strikeMoveLengthGradeIcon, party);
    }

    private void OnPressSelectedParty() => _selectedParty?.Play("attack", loop: false, times: 1).Next("idle", loop: true);

    private void OnPressCloseBtn()
    {
        if (_lockButton.IsOn != _selectedCharacter.isProrected)
        {
            _selectedCharacter.isProrected = _lockButton.IsOn;
            Net.Instance.AddRequest(new ProtectRequest(_selectedCharacter.Id, _lockButton.IsOn));
            Net.Instance.Request(Net.RequestingLevel.Should, LoadingType.Loading);
            GameData.Instance.Save();
        }
        GetController<PopupController>().OnCloseWithNotifyParent();
    }
}
