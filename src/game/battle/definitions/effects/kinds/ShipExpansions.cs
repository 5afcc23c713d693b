using static Orvane.Growth;

namespace Orvane.StatusEffects;

// For the ship. Below 1 a strength is a share that comes on top, from 1 on an amount.

public sealed class ExpandLife() : Change<DefenseLineStatus>((ship, v) => ship.life = More(ship.life, v));

public sealed class ExpandMoneyCapacity() : Change<DefenseLineStatus>((ship, v) => ship.moneyCapacity = More(ship.moneyCapacity, v));

public sealed class ExpandInitialMoney() : Change<DefenseLineStatus>((ship, v) => ship.initialMoney = More(ship.initialMoney, v));

public sealed class ExpandBombAttack() : Change<DefenseLineStatus>((ship, v) => ship.bombAttack = More(ship.bombAttack, v));

public sealed class ExpandBombRange() : Change<DefenseLineStatus>((ship, v) => ship.bombRange = More(ship.bombRange, v));

/// <summary>The bomb's speed is the time that it takes: less is faster.</summary>
public sealed class ExpandBombSpeed() : Change<DefenseLineStatus>((ship, v) => ship.bombSpeed = More(ship.bombSpeed, v));

// Always an amount.

public sealed class ExpandMoneySpeed() : Change<DefenseLineStatus>((ship, v) => ship.moneySpeed += v);

// Always a factor.

public sealed class ExpandHeal() : Change<DefenseLineStatus>((ship, v) => ship.maxThresholdHitForHeal = Up(ship.maxThresholdHitForHeal * v));

public sealed class ExpandLittleHeal() : Change<DefenseLineStatus>((ship, v) =>
    ship.maxThresholdHitForLittleHeal = Up(ship.maxThresholdHitForLittleHeal * v));

public sealed class ExpandSpeedUp() : Change<DefenseLineStatus>((ship, v) =>
    ship.maxThresholdHitForSpeedUp = Up(ship.maxThresholdHitForSpeedUp * v));

public sealed class ExpandSlatePiece() : Change<DefenseLineStatus>((ship, v) => ship.IncreaseSlatePieceRate(v));

public sealed class ExpandTreasure() : Change<DefenseLineStatus>((ship, v) => ship.IncreaseTreasureRate(v));

// Always a share that comes on top.

public sealed class ExpandPlayerExp() : Change<DefenseLineStatus>((ship, v) => ship.playerExpRate *= 1 + v);

public sealed class ExpandPartyExp() : Change<DefenseLineStatus>((ship, v) => ship.partyExpRate *= 1 + v);
