namespace Orvane;

/// <summary>
/// AP: what quests cost. A point comes back every three minutes up to the player's maximum; milk and diamonds lead beyond it, up to 999.
/// </summary>
public sealed class Stamina
{
    /// <summary>Seconds until a point comes back.</summary>
    public const int ChargeInterval = 180;
    public const int LimitedValue = 999;

    private DateTime _modifiedAt = ServerTime.Now;
    private int _originalValue = 20;
    private int _maxValue = 20;
    private readonly PeriodicalEvent _periodicalEvent = new();

    public Stamina() { }

    public Stamina(Users.StaminaResponse response)
    {
        _originalValue = response.Stamina;
        _modifiedAt = response.StaminaUpdatedAt;
        _maxValue = response.MaxStamina;
    }

    public int Value
    {
        get => _originalValue >= _maxValue ? _originalValue : Math.Min(_originalValue + ElapsedSeconds / ChargeInterval, _maxValue);
        set
        {
            if (value >= _maxValue)
            {
                _modifiedAt = ServerTime.Now;
                CancelLocalPush();
            }
            else
            {
                // What has passed of the next point's time is kept.
                _modifiedAt = ServerTime.Now.AddSeconds(_originalValue < _maxValue ? -(ElapsedSeconds % ChargeInterval) : 0);
                SetLocalPush((_maxValue - value) * ChargeInterval);
            }
            _originalValue = value;
        }
    }

    /// <summary>Up to here points come back by themselves.</summary>
    public int MaxValue
    {
        get => _maxValue;
        set => _maxValue = value;
    }

    public bool IsFull => Value >= _maxValue;
    public bool IsLimitedValue => Value >= LimitedValue;

    // A clock behind the last change counts as none passed.
    private int ElapsedSeconds => (int)Math.Clamp((ServerTime.Now - _modifiedAt).TotalSeconds, 0, int.MaxValue);

    /// <summary>The share of the maximum; above 1 beyond it.</summary>
    public float Rate() => (float)Value / _maxValue;

    /// <summary>Seconds until the next point; -1 when none comes.</summary>
    public int WillChargeAfter() => IsFull ? -1 : ChargeInterval - ElapsedSeconds % ChargeInterval;

    public void FullRecovery() => Recovery(_maxValue);

    public void Recovery(int points) => Value = Math.Min(Value + points, LimitedValue);

    /// <summary>Gives a point once a day.</summary>
    public bool ChargeOnceDaily()
    {
        if (!_periodicalEvent.IsAvailable())
            return false;
        Value++;
        _periodicalEvent.PunchIn();
        return true;
    }

    /// <summary>Tells the player when all points will be back.</summary>
    public void SetLocalPush(int seconds) =>
        PushNotification.Instance.Set(LocalNotificationType.RecoverAp, GameText.Instance.recoverAP, seconds);

    public void CancelLocalPush() => PushNotification.Instance.Cancel(LocalNotificationType.RecoverAp);
}
