namespace Orvane.Battles;

// The bomb's operations, forwarded to ShipBomb.
public sealed partial class BattleEnergy
{
    // Weights for a bonus charge from quick clears, combos and defeated enemies. The charge does not use them at present.
    public const float QuickClearBonusRateForBombCharge = 1.2f;
    public const float ComboBonusRateForBombCharge = 0.6f;
    public const float EnemyBonusRateForBombCharge = 0.01f;

    private static readonly Local<Signal> BombPressed = new(() => new Signal());

    private readonly ShipBomb _bomb = null!;

    /// <summary>Raised when the local player presses the bomb button.</summary>
    public static Signal onPressBomb => BombPressed.Value;

    public ShipBomb Bomb => _bomb;

    /// <inheritdoc cref="ShipBomb.ChargeRate"/>
    public float BombChargeRate => _bomb.ChargeRate;
    public float BombTime => _battle.BattleTime.ElapsedTime;

    public void OnPressBombButton() => _bomb.OnPressBombButton();
    public void SetInitialBombRate(float rate) => _bomb.InitialBombRate = rate;
    public void SetBeganBombChargeTime(float time) => _bomb.BeganBombChargeTime = time;
    public void DecreaseBeganBombChargeTime(float seconds) => _bomb.BeganBombChargeTime -= seconds;
    public void SyncBeganBombChargeTime() => _bomb.SyncBeganBombChargeTime();
    public void SyncInitialBombRate() => _bomb.SyncInitialBombRate();
    public void IncreaseHitCountBonusForBomb(int comboCount) => _bomb.IncreaseHitCountBonus(comboCount);
    public void IncreaseDestroyBonusForBomb(EnemyUnit enemy) => _bomb.IncreaseDestroyBonus(enemy);
}
