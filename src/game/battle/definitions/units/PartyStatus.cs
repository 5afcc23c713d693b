namespace Orvane;

/// <summary>The combat values of a cat.</summary>
public class PartyStatus : UnitStatus
{
    public StrikeMovementType strikeMovement;
    public int strikeAttack;
    public float strikeMoveLength;
    public float strikeVelocity;

    /// <summary>Degrees a second that a curving or homing flight turns.</summary>
    public float strikeHomingAngularVelocity;

    public float knockbackAttack;

    /// <summary>How often one strike hits.</summary>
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

    /// <summary>What the unit's combat attacks put on whom they hit.</summary>
    public StatusEffectContainers? combatEffects;

    public float combatEffectValue;

    /// <summary>What stands in for a cat that has no status yet.</summary>
    public static PartyStatus Default => new();

    /// <summary>Whether the cat clings to the first enemy it strikes.</summary>
    public bool Adsorbable => HasBitOptions(BitOptions.SecondStrikeVelocity) && secondStrikeVelocity == 0;
}
