namespace Orvane;

/// <summary>
/// The combat values of one unit. A battle keeps the base status and works with a copy, which is recalculated whenever an effect
/// is added or removed.
/// </summary>
public abstract class UnitStatus
{
    public int life;
    public int combatAttack = 1;

    /// <summary>Seconds between two combat attacks.</summary>
    public float combatAttackInterval = 1;

    public float combatVelocity;
    public int magicLevel;
    public ElementType elementType;
    public SizeType sizeType;
    public int tribalType;
    public BossRank bossRank;

    /// <summary>Fraction of incoming combat damage that is reflected to the attacker.</summary>
    public float reflectionRate;

    /// <summary>Fraction of the combat damage dealt that heals the unit.</summary>
    public float absorbRate;

    /// <summary>Speed at which the unit flees from nearby foes; 0 if it never flees.</summary>
    public float escapeVelocity;

    public float poisonRate = 1;
    public float bossKillerRate = 1;
    public int magicPower;
    public float attackTriggerRange;
    public float areaBlastRange;
    public float escapeTriggerRange;
    public BitOptions bitOptions;

    protected UnitStatus() => Initialize();

    [Flags]
    public enum BitOptions
    {
        None = 0,
        Indomitable = 1,
        SecondStrikeVelocity = 2,
        StrikeAttackIsMagicElement = 4,
        AntiBarrier = 8,
        AntiMagnet = 16,
        AntiBlow = 32,
        AntiKnockback = 64,
        CombatAttackIsSuicideBombing = 128,
        SuperArmor = 256,
        HyperArmor = 512,
        SeekTarget = 1024,
        AntiHazardWall = 2048,
        AceCombat = 4096,
        Chicken = 8192,
        AntiPause = 16384,
        UnlimitedCollidedParty = 32768,
        BossKiller = 65536,
        Silence = 131072,
        AntiSilence = 262144,
    }

    public Boosts Boosts { get; private set; } = null!;

    /// <summary>
    /// The damage multiplier of a hit. The attacker's element is passed separately because a shot may have its own. With a null
    /// attacker only the target's defence counts.
    /// </summary>
    /// <param name="properties">The type of attack.</param>
    public static float GetDamageBoost(
        BoostProperties properties, UnitStatus? attacker, UnitStatus attackee, ElementType attackerElement)
    {
        var defense = attackee.Boosts.Defense;
        var boost = defense.Get(properties);
        if (attacker is null)
            return boost;

        boost *= Against(defense, properties, Extend.ConvertToAttackProperies(attackerElement));
        boost *= Against(defense, properties, Extend.ConvertToAttackProperies(attacker.sizeType));
        boost *= Against(defense, properties, Extend.ConvertToAttackProperies(attacker.bossRank));
        boost *= defense.Get(attacker.tribalType);
        boost *= Extend.GetDamageBoostAgainst(attackerElement, attackee.elementType);

        var offense = attacker.Boosts.Offense;
        boost *= offense.Get(properties);
        boost *= Against(offense, properties, Extend.ConvertToAttackProperies(attackee.elementType));
        boost *= Against(offense, properties, Extend.ConvertToAttackProperies(attackee.sizeType));
        boost *= Against(offense, properties, Extend.ConvertToAttackProperies(attackee.bossRank));
        return boost * offense.Get(attackee.tribalType);
    }

    /// <summary>Resets all multipliers.</summary>
    public void Initialize() => Boosts = new Boosts();

    public virtual UnitStatus Clone()
    {
        var copy = (UnitStatus)MemberwiseClone();
        copy.Boosts = Boosts.Clone();
        return copy;
    }

    public void SetBitOptions(BitOptions options, bool value) => bitOptions = value ? bitOptions | options : bitOptions & ~options;

    /// <summary>Whether all of the options are set.</summary>
    public bool HasBitOptions(BitOptions options) => (bitOptions & options) == options;

    /// <summary>Returns 1 for a qualifier without a flag, such as no element.</summary>
    private static float Against(Boosts.Boost boosts, BoostProperties properties, BoostProperties qualifier) =>
        qualifier == BoostProperties.None ? 1 : boosts.Get(properties | qualifier);
}
