using Orvane.Nets;

namespace Orvane;

/// <summary>
/// AP, the cost of playing quests. One point regenerates every three minutes up to the player's maximum; items and diamonds can
/// raise it above that, up to 999.
/// </summary>
public sealed class Stamina
{
    /// <summary>Seconds to regenerate one point.</summary>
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
                // Keep the progress towards the next point.
                _modifiedAt = ServerTime.In(_originalValue < _maxValue ? -(ElapsedSeconds % ChargeInterval) : 0);
                SetLocalPush((_maxValue - value) * ChargeInterval);
            }
            _originalValue = value;
        }
    }

    /// <summary>The value at which regeneration stops.</summary>
    public int MaxValue
    {
        get => _maxValue;
        set => _maxValue = value;
    }

    public bool IsFull => Value >= _maxValue;
    public bool IsLimitedValue => Value >= LimitedValue;

    // Zero if the clock is earlier than the last change.
    private int ElapsedSeconds => (int)Math.Clamp(ServerTime.Since(_modifiedAt).TotalSeconds, 0, int.MaxValue);

    /// <summary>The value as a fraction of the maximum; may exceed 1.</summary>
    public float Rate() => (float)Value / _maxValue;

    /// <summary>Seconds until the next point, or -1 when full.</summary>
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

    public Dictionary<string, object> Serialize() => new()
    {
        ["originalValue"] = _originalValue,
        ["maxValue"] = _maxValue,
        ["modifiedAt"] = _modifiedAt.ToFileTime(),
        ["periodicalEvent"] = _periodicalEvent.Serialize(),
    };

    public void Deserialize(Dictionary<string, object?> data)
    {
        (_originalValue, _maxValue) = (data.Int("originalValue"), data.Int("maxValue"));
        _modifiedAt = DateTime.FromFileTime(data.Long("modifiedAt"));
        _periodicalEvent.Deserialize(data.Map("periodicalEvent"));
    }

    /// <summary>Schedules the notification that AP is full.</summary>
    public void SetLocalPush(int seconds)
    {
        CancelLocalPush();
        PushNotification.Instance.Set(LocalNotificationType.RecoverAp, GameText.Instance.recoverAP, seconds);
    }

    public void CancelLocalPush() => PushNotification.Instance.Cancel(LocalNotificationType.RecoverAp);
}
