/*
 * Adjusts a unit's computed battle stats by the bonuses whose level it has reached.
 * PartySpecForm.CalculateLevelBonus passes in a status that already holds the level's stats, and
 * Calculate runs the bonuses over it one after another. A bonus picks one field by its BonusType,
 * works out the new value by its BoostType and writes it back into the same status. Running
 * Calculate twice on one status therefore applies the bonuses twice.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>What a unit gains on reaching certain levels.</summary>
public sealed class PartyLevelBonusForm : Form
{
    /// <summary>
    /// The array order is the order of application, and nothing here sorts it. With a life of 100,
    /// Plain 10 followed by Percent 10 gives 121, while the reverse order gives 120.
    /// </summary>
    private readonly Bonus[] _bonuses = [];

    public IReadOnlyList<Bonus> Bonuses => _bonuses;

    /// <summary>Applies the bonuses up to the level in order, so a percentage includes the earlier bonuses.</summary>
    public void Calculate(PartyStatus status, int level)
    {
        // The loop goes on past a bonus that is still out of reach, so a later entry with a lower
        // level still counts.
        foreach (var bonus in _bonuses)
        {
            if (bonus.Level <= level)
                bonus.ApplyTo(status);
        }
    }

    /// <summary>
    /// The numbers are also passed to GameText to look up a label, so renumbering a member changes
    /// which label is shown.
    /// </summary>
    public enum BonusType
    {
        StrikeAttack = 0,
        CombatAttack = 1,
        MagicPower = 2,
        Life = 3,
        StrikeVelocity = 4,
        StrikeMoveLength = 5,
        AttackTriggerRange = 6,
        AreaBlastRange = 7,
        CombatAttackInterval = 8,
        CombatVelocity = 9,
        MagicCount = 10,
        MagicLevel = 11,
        Cost = 12,
        SkillChargeTurnCount = 13,
    }

    public enum BoostType
    {
        Plain = 0,
        Percent = 1,
    }

    public sealed class Bonus
    {
        private readonly int _level;
        private readonly BonusType _bonusType;
        public readonly string displayName = "";
        private readonly BoostType _boostType;
        private readonly float _boost;

        public int Level => _level;
        public BonusType BonusType => _bonusType;
        public BoostType BoostType => _boostType;
        public float Boost => _boost;
        /// <summary>
        /// A name stored with the bonus wins; an empty one falls back to the general label for the
        /// bonus type.
        /// </summary>
        public string DisplayName => displayName.Length > 0 ? displayName : GameText.Instance.GetPartyLevelBonusType((int)_bonusType);

        /// <summary>The boosted value, rounded up.</summary>
        public int CalculateBoostInt(int value) => _boostType switch
        {
            BoostType.Plain => (int)MathF.Ceiling(value + _boost),
            BoostType.Percent => (int)MathF.Ceiling(value + value * _boost / 100),
            _ => value,
        };

        /// <summary>
        /// Keeps fractions, unlike CalculateBoostInt. Percent is added to the value rather than
        /// replacing it, so 20 turns 10 into 12 and -25 turns 8 into 6.
        /// </summary>
        public float CalculateBoost(float value) => _boostType switch
        {
            BoostType.Plain => value + _boost,
            BoostType.Percent => value + value * _boost / 100,
            _ => value,
        };

        /// <summary>
        /// Changes the status in place. A bonus type without a case leaves it as it was.
        /// </summary>
        internal void ApplyTo(PartyStatus status)
        {
            switch (_bonusType)
            {
                case BonusType.StrikeAttack:
                    status.strikeAttack = CalculateBoostInt(status.strikeAttack);
                    break;
                case BonusType.CombatAttack:
                    status.combatAttack = CalculateBoostInt(status.combatAttack);
                    break;
                case BonusType.MagicPower:
                    status.magicPower = CalculateBoostInt(status.magicPower);
                    break;
                case BonusType.Life:
                    status.life = CalculateBoostInt(status.life);
                    break;
                case BonusType.StrikeVelocity:
                    status.strikeVelocity = CalculateBoost(status.strikeVelocity);
                    break;
                case BonusType.StrikeMoveLength:
                    status.strikeMoveLength = CalculateBoost(status.strikeMoveLength);
                    break;
                case BonusType.AttackTriggerRange:
                    status.attackTriggerRange = CalculateBoost(status.attackTriggerRange);
                    break;
                case BonusType.AreaBlastRange:
                    status.areaBlastRange = CalculateBoost(status.areaBlastRange);
                    break;
                case BonusType.CombatAttackInterval:
                    status.combatAttackInterval = CalculateBoost(status.combatAttackInterval);
                    break;
                case BonusType.CombatVelocity:
                    status.combatVelocity = CalculateBoost(status.combatVelocity);
                    break;
                case BonusType.MagicCount:
                    status.magicCount = CalculateBoostInt(status.magicCount);
                    break;
                case BonusType.MagicLevel:
                    status.magicLevel = CalculateBoostInt(status.magicLevel);
                    break;
                case BonusType.Cost:
                    // Rounding up also applies to reductions: a cost of 15 with Percent -10
                    // becomes 13.5 and is stored as 14.
                    status.cost = CalculateBoostInt(status.cost);
                    break;
                case BonusType.SkillChargeTurnCount:
                    status.skillChargeTurnCount = CalculateBoostInt(status.skillChargeTurnCount);
                    break;
            }
        }
    }
}

public sealed class PartyLevelBonusContainer : Container<PartyLevelBonusForm>;

public sealed class PartyLevelBonusContainers : Containers<PartyLevelBonusContainer, PartyLevelBonusForm>;
