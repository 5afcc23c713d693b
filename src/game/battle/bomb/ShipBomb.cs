using Orvane.Rooms;

namespace Orvane.Battles;

/// <summary>
/// The ship's bomb and its button. It charges with battle time. Any player may press the button; the master checks its own charge, fires
/// for the whole room and deals the damage.
/// </summary>
public sealed class ShipBomb : Component
{
    /// <summary>The shortest combo whose hits are counted for the bonus.</summary>
    public const int MinComboCountForBombBonus = 5;

    private readonly Animator _bombButton = null!;

    /// <summary>The bomb icon, filled by the charge.</summary>
    private readonly Picture _bombMask = null!;

    /// <summary>The greyed-out icon behind it.</summary>
    private readonly Picture _bombBg = null!;

    /// <summary>The ring around the button, also filled by the charge.</summary>
    private readonly Picture _ring = null!;

    private Battle _battle = null!;
    private bool _bombActived;

    public Button Button => _bombButton.Object.InChildren<Button>(includeInactive: true)!;

    /// <summary>The battle-clock time at which the current charge began.</summary>
    public float BeganBombChargeTime { get; set; }

    /// <summary>The charge at that time, from 0 to 1.</summary>
    public float InitialBombRate { get; set; }

    /// <summary>Hits in long combos since the last bomb. Neither bonus affects the charge.</summary>
    public int HitCountForBombGaugeBonus { get; private set; }

    /// <summary>The sum of the bomb bonuses of the enemies defeated since the last bomb.</summary>
    public int DestroyBonusForBombGaugeBonus { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float ChargeRate =>
        Math.Clamp(InitialBombRate + (_battle.BattleTime.ElapsedTime - BeganBombChargeTime) / Status.bombSpeed, 0, 1);

    private DefenseLineStatus Status => _battle.Energy.Status;

    public void Initialize(Battle battle, ShipForm ship)
    {
        _battle = battle;
        _bombMask.Sprite = _bombBg.Sprite = ship.bombIcon.Asset;
        battle.Listen(MessageKey.PressBomb, values => OnReceivedPress((int)values[0]!));
        battle.Listen(MessageKey.FireBomb, values => OnReceivedFire((float)values[0]!));
        battle.Listen(MessageKey.BombHitBonus, values => HitCountForBombGaugeBonus += CountsForBonus((int)values[0]!) ? 1 : 0);
        battle.Listen(MessageKey.BombChargeStart, values => BeganBombChargeTime = FiniteOr(values[0], BeganBombChargeTime));
        battle.Listen(MessageKey.BombInitialRate, values => InitialBombRate = FiniteOr(values[0], InitialBombRate));
    }

    /// <summary>Starts the first charge. Call once the ship has its status.</summary>
    public void BeginCharging()
    {
        BeganBombChargeTime = _battle.BattleTime.ElapsedTime;
        _battle.BombRange.SetBombRange(Status.bombRange);
        ShowCharge(0);
    }

    /// <summary>Updates the button and the range marker. Call once per frame while the battle clock runs.</summary>
    public void Refresh()
    {
        var rate = ChargeRate;
        ShowCharge(rate);
        var isFull = rate >= 1;
        if (isFull == _bombActived)
            return;
        SetActived(isFull);
        if (isFull)
            SoundFXHelper.Play("ReadyBomb");
    }

    /// <summary>Asks the master to fire, whatever the local charge shows.</summary>
    public void OnPressBombButton()
    {
        if (_battle.BombEffect.IsPlaying)
            return;
        BattleEnergy.onPressBomb.Invoke();
        NetplayMessageManager.Instance.ServePropertyTo(Audience.Master, MessageKey.PressBomb, Netplay.Client.Me.Id);
    }

    public void SyncBeganBombChargeTime() =>
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.BombChargeStart, BeganBombChargeTime);

    public void SyncInitialBombRate() =>
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.BombInitialRate, InitialBombRate);

    public void IncreaseHitCountBonus(int comboCount)
    {
        if (CountsForBonus(comboCount))
            NetplayMessageManager.Instance.ServeQueueTo(Audience.All, MessageKey.BombHitBonus, comboCount);
    }

    public void IncreaseDestroyBonus(EnemyUnit enemy)
    {
        if (!FeverManager.IsInFever)
            DestroyBonusForBombGaugeBonus += enemy.Form?.destroyBonusForBomb ?? 0;
    }

    protected override void OnFrame()
    {
        if (_bombActived && _battle.IsGameOver)
            SetActived(false);
    }

    private static bool CountsForBonus(int comboCount) => comboCount >= MinComboCountForBombBonus && !FeverManager.IsInFever;

    private static float FiniteOr(object? received, float fallback) => received is float value && float.IsFinite(value) ? value : fallback;

    private void ShowCharge(float rate) => _bombMask.Fill = _ring.Fill = rate;

    private void SetActived(bool isFull)
    {
        _bombActived = isFull;
        _bombButton.Play(isFull ? "Active" : "Inactive");
        _battle.BombRange.IsShown = isFull;
        if (isFull)
            FeverBtnMaxLoop.Show();
        else
            FeverBtnMaxLoop.Hide();
    }

    private void OnReceivedPress(int playerId)
    {
        if (!Netplay.Client.IsMaster || !_battle.IsPlay || ChargeRate < 1)
            return;
        NetplayMessageManager.Instance.ServePropertyTo(Audience.All, MessageKey.FireBomb, _battle.BattleTime.ElapsedTime);
        if (FeverManager.Instance is { IsAvailable: true } fever)
            fever.Fever();
        (HitCountForBombGaugeBonus, DestroyBonusForBombGaugeBonus) = (0, 0);
        if (playerId == Netplay.Client.Me.Id)
            GameData.Instance.Achievement.RecordBombUse();
    }

    private void OnReceivedFire(float time)
    {
        (BeganBombChargeTime, InitialBombRate) = (time, 0);
        ShowCharge(0);
        SetActived(false);
        _battle.BombEffect.Play(DamageEnemies);
    }

    private void DamageEnemies()
    {
        Effector.Instance.ShakeCamera(Effector.ShakeType.Bomb);
        foreach (var enemy in _battle.BombRange.FindEnemies())
        {
            var boost = UnitStatus.GetDamageBoost(BoostProperties.Bom, attacker: null, enemy.Status, ElementType.None);
            enemy.ExecuteDamage(BoostProperties.Bom, Status.bombAttack, strikeAttack: false, boost, knockbackAttack: 0, isExtra: false);
        }
    }
}
