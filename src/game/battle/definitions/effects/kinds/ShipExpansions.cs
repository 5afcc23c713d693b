using static Orvane.Growth;

namespace Orvane.StatusEffects;

// Effects on the ship. A strength below 1 is a relative bonus (0.2 = +20%); 1 or more is added as it is.

public sealed class ExpandLife() : Change<DefenseLineStatus>((ship, v) => ship.life = More(ship.life, v));

public sealed class ExpandMoneyCapacity() : Change<DefenseLineStatus>((ship, v) => ship.moneyCapacity = More(ship.moneyCapacity, v));

public sealed class ExpandInitialMoney() : Change<DefenseLineStatus>((ship, v) => ship.initialMoney = More(ship.initialMoney, v));

public sealed class ExpandBombAttack() : Change<DefenseLineStatus>((ship, v) => ship.bombAttack = More(ship.bombAttack, v));

public sealed class ExpandBombRange() : Change<DefenseLineStatus>((ship, v) => ship.bombRange = More(ship.bombRange, v));

/// <summary>Bomb speed is the charge time, so less is faster.</summary>
public sealed class ExpandBombSpeed() : Change<DefenseLineStatus>((ship, v) => ship.bombSpeed = More(ship.bombSpeed, v));

// Always added.

public sealed class ExpandMoneySpeed() : Change<DefenseLineStatus>((ship, v) => ship.moneySpeed += v);

// Always multiplied.

public sealed class ExpandHeal() : Change<DefenseLineStatus>((ship, v) => ship.maxThresholdHitForHeal = Up(ship.maxThresholdHitForHeal * v));

public sealed class ExpandLittleHeal() : Change<DefenseLineStatus>((ship, v) =>
    ship.maxThresholdHitForLittleHeal = Up(ship.maxThresholdHitForLittleHeal * v));

public sealed class ExpandSpeedUp() : Change<DefenseLineStatus>((ship, v) =>
    ship.maxThresholdHitForSpeedUp = Up(ship.maxThresholdHitForSpeedUp * v));

public sealed class ExpandSlatePiece() : Change<DefenseLineStatus>((ship, v) => ship.IncreaseSlatePieceRate(v));

public sealed class ExpandTreasure() : Change<DefenseLineStatus>((ship, v) => ship.IncreaseTreasureRate(v));

// Always a relative bonus.

public sealed class ExpandPlayerExp() : Change<DefenseLineStatus>((ship, v) => ship.playerExpRate *= 1 + v);

public sealed class ExpandPartyExp() : Change<DefenseLineStatus>((ship, v) => ship.partyExpRate *= 1 + v);
