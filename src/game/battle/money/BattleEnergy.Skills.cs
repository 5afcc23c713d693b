namespace Orvane.Battles;

// Launching a cat charges its skill. Pressing the selected slot again arms the skill, and the next launch uses it.
public sealed partial class BattleEnergy
{
    private static readonly Local<Signal<int>> SkillSwitched = new(() => new Signal<int>());

    /// <summary>Raised with the slot when the player arms or disarms a skill.</summary>
    public static Signal<int> onSkillSwitched => SkillSwitched.Value;

    public bool CurrentPartySkillIsAvailable =>
        GetCreator(CurrentCharacterIndex) is { RemainingSkillChargeCount: 0 } && CurrentCharacter!.SpecForm.HasSkill;

    /// <summary>True if the next launch uses the skill.</summary>
    public bool CurrentPartySkillIsReady => CurrentPartySkillIsAvailable && GetCreator(CurrentCharacterIndex)!.RequestUseSkill;

    /// <summary>Toggles the skill if the pressed slot was already selected.</summary>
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

    public void SyncChargeSkillFull(int slot) =>
        NetplayMessageManager.Instance.ServePropertyTo(Rooms.Audience.All, MessageKey.ChargeSkill, slot);

    private void ListenForSkills() => _battle.ListenForSlot(MessageKey.ChargeSkill, ChargeSkillFull);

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
