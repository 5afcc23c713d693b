namespace Orvane.Battles;

public sealed partial class BattleEnergy
{
    /// <summary>A slot's launch count, cool-down and skill charge.</summary>
    public sealed class UnitCreator(Party party, int slotIndex)
    {
        private readonly FixedTimer _coolTime = new();

        public int SlotIndex => slotIndex;
        public int SpawnedCount { get; private set; }

        /// <summary>The launch count at which the skill was last used.</summary>
        public int UsedSkillTurn { get; private set; }

        /// <summary>True if the player has armed the skill for the next launch.</summary>
        public bool RequestUseSkill { get; set; }

        /// <summary>Launches until the skill can be used.</summary>
        public int RemainingSkillChargeCount =>
            Math.Clamp(UsedSkillTurn + party.SkillChargeTurnCount - SpawnedCount, 0, party.SkillChargeTurnCount);

        /// <summary>Seconds until the next launch.</summary>
        public float RemainingCoolTime => IgnoresCoolTime ? 0 : _coolTime.RemainingTime;

        /// <summary>From 1 right after a launch to 0.</summary>
        public float RemainingNormalizedCoolTime => IgnoresCoolTime ? 0 : _coolTime.RemainingTimeRate;

        private static bool IgnoresCoolTime => Consts.IgnoreUnitCoolTimeInFever && FeverManager.IsInFever;

        public void OnSpawned(bool usedSkill)
        {
            if (GameData.Instance.EnableCoolTime)
                _coolTime.Enable(party.Status.spawnInterval);
            SpawnedCount++;
            if (!usedSkill)
                return;
            UsedSkillTurn = SpawnedCount;
            RequestUseSkill = false;
        }

        /// <summary>Restores the counts of a saved battle.</summary>
        public void SetSkillCount(int launches, int usedSkillTurn)
        {
            UsedSkillTurn = usedSkillTurn;
            for (var i = 0; i < launches; i++)
                OnSpawned(usedSkill: false);
        }

        /// <summary>Sets the seconds until the next launch.</summary>
        public void SetCoolTime(float seconds)
        {
            var end = (float)Game.Current.Time.Step + seconds;
            _coolTime.Set(end, end - party.Status.spawnInterval);
        }

        /// <summary>Charges the skill by advancing the launch count.</summary>
        internal void ChargeSkill() => SpawnedCount += party.SpecForm.SkillChargeTurnCount;

        public Parameter GetParameter() =>
            new(SpawnedCount, UsedSkillTurn, RequestUseSkill, _coolTime.WillSleepTime, _coolTime.EnabledTime);

        public void SetParameter(Parameter parameter)
        {
            (SpawnedCount, UsedSkillTurn, RequestUseSkill) = (parameter.SpawnedCount, parameter.UsedSkillTurn, parameter.RequestUseSkill);
            _coolTime.Set(parameter.WillSleepTime, parameter.EnabledTime);
        }

        public readonly record struct Parameter(
            int SpawnedCount, int UsedSkillTurn, bool RequestUseSkill, float WillSleepTime, float EnabledTime);
    }
}
