namespace Orvane.Battles;

public sealed partial class BattleEnergy
{
    /// <summary>What is counted for each slot.</summary>
    public sealed class UnitCreator(Party party, int slotIndex)
    {
        private readonly FixedTimer _coolTime = new();

        public int SlotIndex => slotIndex;
        public int SpawnedCount { get; private set; }

        /// <summary>The launch with which the skill was used last.</summary>
        public int UsedSkillTurn { get; private set; }

        /// <summary>The next launch is to use the skill.</summary>
        public bool RequestUseSkill { get; set; }

        /// <summary>Launches until the skill can be used.</summary>
        public int RemainingSkillChargeCount =>
            Math.Clamp(UsedSkillTurn + party.SkillChargeTurnCount - SpawnedCount, 0, party.SkillChargeTurnCount);

        /// <summary>Seconds until the next launch.</summary>
        public float RemainingCoolTime => _coolTime.RemainingTime;

        /// <summary>From 1 right after a launch to 0.</summary>
        public float RemainingNormalizedCoolTime => _coolTime.RemainingTimeRate;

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

        /// <summary>Takes over what a saved battle has counted.</summary>
        public void SetSkillCount(int launches, int usedSkillTurn)
        {
            UsedSkillTurn = usedSkillTurn;
            for (var i = 0; i < launches; i++)
                OnSpawned(usedSkill: false);
        }

        /// <summary>As if it had been launched often enough.</summary>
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
