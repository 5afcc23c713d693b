namespace Orvane;

/// <summary>The combat values of a cat.</summary>
public class PartyStatus : UnitStatus
{
    public StrikeMovementType strikeMovement;
    public int strikeAttack;
    public float strikeMoveLength;
    public float strikeVelocity;

    /// <summary>Turn rate of a curving or homing flight, in degrees per second.</summary>
    public float strikeHomingAngularVelocity;

    public float knockbackAttack;

    /// <summary>Number of hits per strike.</summary>
    public int multiStrikeAttackCount = 1;

    public float secondStrikeVelocity;
    public int magicCount;
    public int skillChargeTurnCount;
    public int cost;
    public float spawnInterval;
    public SpecialCombatState specialCombatState;
    public float[] specialCombatAttackRates = [];
    public StatusEffectContainers? specialCombatEffects;
    public float[] specialCombatEffectValues = [];

    /// <summary>Effects that the unit's combat attacks apply to their targets.</summary>
    public StatusEffectContainers? combatEffects;

    public float combatEffectValue;

    /// <summary>Placeholder for a cat that has no status yet.</summary>
    public static PartyStatus Default => new();

    /// <summary>Whether the cat clings to the first enemy it strikes.</summary>
    public bool Adsorbable => HasBitOptions(BitOptions.SecondStrikeVelocity) && secondStrikeVelocity == 0;
}
