namespace Orvane.Battles;

// A cat's skill is charged by launching it. A second press on its slot asks for it, and the next launch carries it.
public sealed partial class BattleEnergy
{
    private static readonly Local<Signal<int>> SkillSwitched = new(() => new Signal<int>());

    /// <summary>The player has asked for the skill of a slot, or has thought better of it.</summary>
    public static Signal<int> onSkillSwitched => SkillSwitched.Value;

    public bool CurrentPartySkillIsAvailable =>
        GetCreator(CurrentCharacterIndex) is { RemainingSkillChargeCount: 0 } && CurrentCharacter!.SpecForm.HasSkill;

    /// <summary>The next launch carries the skill.</summary>
    public bool CurrentPartySkillIsReady => CurrentPartySkillIsAvailable && GetCreator(CurrentCharacterIndex)!.RequestUseSkill;

    /// <summary>A slot of the panel was pressed. The first press only chooses it.</summary>
    public void OnPressSkillBtn(int slot)
    {
        if (slot != CurrentCharacterIndex || !GameData.Instance.CanUseSkillByDuverePanel || !CurrentPartySkillIsAvailable)
            return;
        SoundFXHelper.Play("SkillSwitch");
        RequestUseSkill();
        onSkillSwitched.Invoke(slot);
    }

    public void RequestUseSkill()
    {
        if (CurrentPartySkillIsAvailable)
            GetCreator(CurrentCharacterIndex)!.RequestUseSkill ^= true;
    }

    /// <summary>Charges the skill of a slot at once.</summary>
    public void ChargeSkillFull(int slot)
    {
        if (GetCreator(slot) is not { } creator)
            return;
        creator.ChargeSkill();
        RefreshDuverePanel();
    }

    public void SyncChargeSkillFull(int slot) => NetplayMessageManager.Instance.ServePropertyTo(Rooms.Audience.All, 36, slot);

    private void ListenForSkills() => NetplayMessageManager.Instance.SetReceivedEvent(36, Object, values => ChargeSkillFull((int)values[0]!));

    private void RefreshSkill(Party party, UnitCreator creator)
    {
        var most = party.SkillChargeTurnCount;
        var value = party.SpecForm.HasSkill ? creator.RemainingSkillChargeCount : 0;
        var ready = party.SpecForm.HasSkill && value == 0 && creator.RequestUseSkill;
        DuverePanel.SetSkillNumber(value, most, ready, creator.SlotIndex);
        if (creator.SlotIndex == _battle.CurrentSlotIndex)
            _battle.SetCurrentSkillNumber(value, ready);
    }
}
