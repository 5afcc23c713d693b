/*
 * Upgrades the ship by handing one small rule per class to StatusModifier, which runs it only on a
 * DefenseLineStatus and skips other units. The rules that write a field start from its current
 * value, so effects of one kind build on each other. Where relative and added bonuses mix, the
 * order in which they are applied changes the result.
 */
using static Orvane.Growth;

namespace Orvane.StatusEffects;

// Effects on the ship. A strength below 1 is a relative bonus (0.2 = +20%); 1 or more is added as it is.

public sealed class ExpandLife() : StatusModifier<DefenseLineStatus>((ship, v) => ship.life = AddBonus(ship.life, v));

/// <summary>
/// A strength of exactly 1 adds one unit of money, not 100%.
/// </summary>
public sealed class ExpandMoneyCapacity()
    : StatusModifier<DefenseLineStatus>((ship, v) => ship.moneyCapacity = AddBonus(ship.moneyCapacity, v));

public sealed class ExpandInitialMoney()
    : StatusModifier<DefenseLineStatus>((ship, v) => ship.initialMoney = AddBonus(ship.initialMoney, v));

public sealed class ExpandBombAttack() : StatusModifier<DefenseLineStatus>((ship, v) => ship.bombAttack = AddBonus(ship.bombAttack, v));

public sealed class ExpandBombRange() : StatusModifier<DefenseLineStatus>((ship, v) => ship.bombRange = AddBonus(ship.bombRange, v));

/// <summary>Bomb speed is the charge time, so less is faster.</summary>
public sealed class ExpandBombSpeed() : StatusModifier<DefenseLineStatus>((ship, v) => ship.bombSpeed = AddBonus(ship.bombSpeed, v));

// Always added.

public sealed class ExpandMoneySpeed() : StatusModifier<DefenseLineStatus>((ship, v) => ship.moneySpeed += v);

// Always multiplied.

public sealed class ExpandHeal()
    : StatusModifier<DefenseLineStatus>((ship, v) =>
    ship.maxThresholdHitForHeal = Math.Max(1, RoundUp(ship.maxThresholdHitForHeal * v)));

/// <summary>
/// A strength below 1 lowers the threshold: 10 hits at 0.75 give 7.5, rounded to 8. Math.Max keeps
/// it at 1 or more, even for a strength of 0.
/// </summary>
public sealed class ExpandLittleHeal() : StatusModifier<DefenseLineStatus>((ship, v) =>
    ship.maxThresholdHitForLittleHeal = Math.Max(1, RoundUp(ship.maxThresholdHitForLittleHeal * v)));

public sealed class ExpandSpeedUp() : StatusModifier<DefenseLineStatus>((ship, v) =>
    ship.maxThresholdHitForSpeedUp = Math.Max(1, RoundUp(ship.maxThresholdHitForSpeedUp * v)));

public sealed class ExpandSlatePiece() : StatusModifier<DefenseLineStatus>((ship, v) => ship.IncreaseSlatePieceRate(v));

public sealed class ExpandTreasure() : StatusModifier<DefenseLineStatus>((ship, v) => ship.IncreaseTreasureRate(v));

// Always a relative bonus.

public sealed class ExpandPlayerExp() : StatusModifier<DefenseLineStatus>((ship, v) => ship.playerExpRate *= 1 + v);

/// <summary>
/// Repeated bonuses compound: two of 0.5 give 1.5 * 1.5 = 2.25, not 2.
/// </summary>
public sealed class ExpandPartyExp() : StatusModifier<DefenseLineStatus>((ship, v) => ship.partyExpRate *= 1 + v);
