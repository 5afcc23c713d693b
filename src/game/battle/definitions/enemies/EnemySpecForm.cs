using System.Numerics;
using Orvane.Assets;

namespace Orvane;

public sealed class EnemySpecForm : UnitSpecForm
{
    /// <summary>Whether a combat attack hits every target in blast range instead of only the first.</summary>
    public readonly bool combatAttackIsAreaBlast;

    public readonly float barrierRadius;

    /// <summary>Bomb charge gained when this enemy is defeated.</summary>
    public readonly int destroyBonusForBomb;

    /// <summary>Custom collider. If empty, the default for the enemy's size is used.</summary>
    public readonly EnemySizeConstruction.Collider collider = new();

    // Multipliers for incoming damage by type. Records must set them: the default of 0 means immune.
    public readonly float strikeDamageRate;
    public readonly float combatDamageRate;
    public readonly float magicDamageRate;
    public readonly float bombDamageRate;

    /// <summary>How far a strike pushes the enemy back.</summary>
    public readonly float knockbackDamageRate;

    /// <summary>The values at level 1.</summary>
    public readonly GainStatus minStatus = new();

    /// <summary>The values at level 100.</summary>
    public readonly GainStatus maxStatus = new();

    /// <summary>Difficulty range in which the enemy has each ability. An ability without an entry is always present.</summary>
    public readonly Difficulty[] minAbilityDifficulties = [];

    /// <inheritdoc cref="minAbilityDifficulties"/>
    public readonly Difficulty[] maxAbilityDifficulties = [];

    /// <summary>Offset from the parent enemy when spawned as its child.</summary>
    public readonly Vector2 childPosition;

    private const string PrefabResourcePath = "NetplayViews/UnitPrefabs/EnemyUnits/";

    private readonly NormalActionPattern[] _normalActionPatterns = [];
    private readonly SpecialActionPattern[] _specialActionPatterns = [];
    private readonly int[] _difficultyTable = [];
    [NonDependency]
    private readonly FlipbookReference _temporaryFlipbookRef = new();
    private readonly EnemySpecContainers _childEnemies = new();

    /// <summary>The template a battle instantiates for this enemy.</summary>
    public string PrefabPath => PrefabResourcePath + (prefabName.Length > 0 ? prefabName : "EnemyUnit");
    public bool IsBoss => bossRank == BossRank.Boss;
    public IReadOnlyList<NormalActionPattern> NormalActionPatterns => _normalActionPatterns;
    public IReadOnlyList<SpecialActionPattern> SpecialActionPatterns => _specialActionPatterns;

    /// <summary>Falls back to a placeholder character while the enemy has no art of its own.</summary>
    public override FlipbookReference FlipbookRef => base.FlipbookRef.Empty() ? _temporaryFlipbookRef : base.FlipbookRef;

    /// <summary>Enemies that spawn together with this one.</summary>
    public IReadOnlyList<EnemySpecForm> Childen => [.. _childEnemies.Forms.OfType<EnemySpecForm>()];

    /// <summary>The first difficulty whose maximum level is at least <paramref name="level"/>.</summary>
    public Difficulty GetDifficulty(int level)
    {
        var table = _difficultyTable.Length == (int)Difficulty.Hell ? _difficultyTable : Consts.DefaultDifficultyTable;
        var index = Array.FindIndex(table, highest => highest >= level);
        return index < 0 ? Difficulty.Hell : (Difficulty)index;
    }

    public EnemyStatus CalculateStatus(Enemy enemy)
    {
        var gain = GainStatus.Lerp(minStatus, maxStatus, enemy.Level);
        var difficulty = (int)enemy.Difficulty;
        var status = new EnemyStatus
        {
            life = Growth.RoundUp(gain.life * Consts.DifficultyEnemyLifeRateTable[difficulty]),
            combatAttack = Growth.RoundUp(gain.combatAttack * Consts.DifficultyEnemyCombatAttackRateTable[difficulty]),
            money = Growth.RoundUp(gain.money * Consts.DifficultyEnemyMoneyRateTable[difficulty]),
            magicPower = gain.magicPower,
            combatVelocity = combatVelocity,
            combatAttackInterval = combatAttackInterval,
            elementType = elementType,
            sizeType = sizeType,
            tribalType = TribalType,
            bossRank = bossRank,
        };
        status.Boosts.Defense.Multiply(BoostProperties.Strike, strikeDamageRate);
        status.Boosts.Defense.Multiply(BoostProperties.Combat, combatDamageRate);
        status.Boosts.Defense.Multiply(BoostProperties.Magic, magicDamageRate);
        status.Boosts.Defense.Multiply(BoostProperties.Bom, bombDamageRate);
        return status;
    }

    internal IEnumerable<AbilityForm> AbilitiesAt(Difficulty difficulty) => _abilities.Forms
        .Where((_, i) => i >= minAbilityDifficulties.Length
            || difficulty >= minAbilityDifficulties[i]
                && (i >= maxAbilityDifficulties.Length || difficulty <= maxAbilityDifficulties[i]))
        .OfType<AbilityForm>();

    /// <summary>The values of an enemy that grow with its level.</summary>
    public sealed class GainStatus
    {
        public const int OneHundredPercentLevel = 100;

        public int life;
        public int combatAttack = 1;
        public int magicPower;
        public int money = 1;

        public static GainStatus operator *(GainStatus status, float factor) => new()
        {
            life = Growth.Times(status.life, factor),
            combatAttack = Growth.Times(status.combatAttack, factor),
            magicPower = Growth.Times(status.magicPower, factor),
            money = Growth.Times(status.money, factor),
        };

        public static int Lerp(int min, int max, int level) => Growth.At(min, max, level, OneHundredPercentLevel);

        public static GainStatus Lerp(GainStatus from, GainStatus to, int level) => new()
        {
            life = Lerp(from.life, to.life, level),
            combatAttack = Lerp(from.combatAttack, to.combatAttack, level),
            magicPower = Lerp(from.magicPower, to.magicPower, level),
            money = Lerp(from.money, to.money, level),
        };
    }

    /// <summary>The enemy's normal attack within a range of difficulties.</summary>
    public sealed class NormalActionPattern
    {
        public readonly ActionPatternContainer container = new();
        public readonly string displayName = "";
        public readonly Difficulty minDifficulty;
        public readonly Difficulty maxDifficulty = Difficulty.Hell;

        public ActionPatternForm? Form => container.Form;
    }

    /// <summary>A special action of the enemy within a range of difficulties.</summary>
    public sealed class SpecialActionPattern
    {
        public readonly ActionPatternContainer container = new();
        public readonly string displayName = "";

        /// <summary>The strength at level 1.</summary>
        public readonly float minValue;

        /// <summary>The strength at level 80.</summary>
        public readonly float maxValue;

        /// <summary>Probability, from 0 to 1, that the action is chosen when available.</summary>
        public readonly float lotteryProbability = 1;

        public readonly Difficulty minDifficulty;
        public readonly Difficulty maxDifficulty = Difficulty.Hell;

        /// <summary>Cooldown in seconds.</summary>
        public readonly float interval;

        public readonly string motionName = "";

        public ActionPatternForm? Form => container.Form;
    }
}

public sealed class EnemySpecContainer : Container<EnemySpecForm>;

public sealed class EnemySpecContainers : Containers<EnemySpecContainer, EnemySpecForm>;
