namespace Orvane;

/// <summary>
/// Runs the game at full frame rate while any owner needs it (a battle, a download, an opening screen), and at a lower rate
/// otherwise to save battery.
/// </summary>
public sealed class Performance : Component
{
    public enum EnergyMode
    {
        High = 1,
        Low = 2,
    }

    private static readonly LiveInstance<Performance> Live = new();

    private readonly HashSet<object> _fullRateOwners = new(ReferenceEqualityComparer.Instance);

    /// <summary>Owners that requested the low rate, each with whether the rate was already low at the time.</summary>
    private readonly Dictionary<object, bool> _lowRateOwners = new(ReferenceEqualityComparer.Instance);
    private EnergyMode _mode = EnergyMode.High;
    private bool _isSaving = true;

    public static Performance? Instance => Live.Value;

    public int GetFrameRate => (_mode, _isSaving) switch
    {
        (EnergyMode.High, false) => 60,
        (EnergyMode.Low, true) => 20,
        _ => 30,
    };

    /// <summary>Applies the player's eco option. Takes effect at the next rate change.</summary>
    public void SetEnergyMode(bool eco) => _mode = eco ? EnergyMode.Low : EnergyMode.High;

    /// <summary>Requests the full rate until the same owner calls <see cref="RestituteEnergy"/>.</summary>
    public void WasteEnergy(object? owner)
    {
        if (!IsEnabled)
            return;
        if (owner is not null)
            _fullRateOwners.Add(owner);
        if (!_isSaving)
            return;
        _isSaving = Game.FrameRate.IsSaving = false;
        Game.FrameRate.Target = GetFrameRate;
        if (_mode == EnergyMode.High)
            Game.FrameRate.IsSynchronized = true;
    }

    /// <summary>Switches to the low rate, overriding all requests for the full rate.</summary>
    public void SaveEnergy(object? owner)
    {
        if (!IsEnabled)
            return;
        if (owner is not null)
            _lowRateOwners[owner] = _isSaving;
        if (_isSaving)
            return;
        _isSaving = Game.FrameRate.IsSaving = true;
        _fullRateOwners.Clear();
        Game.FrameRate.Target = GetFrameRate;
        Game.FrameRate.IsSynchronized = false;
    }

    /// <summary>Withdraws an owner's request for the full or the low rate.</summary>
    public void RestituteEnergy(object? owner)
    {
        if (!IsEnabled)
            return;
        if (owner is not null && _lowRateOwners.Remove(owner, out var wasSaving))
        {
            if (!wasSaving)
            {
                WasteEnergy(null);
                return;
            }
        }
        else
        {
            if (owner is not null)
                _fullRateOwners.Remove(owner);
            if (_fullRateOwners.Count > 0)
                return;
        }
        SaveEnergy(null);
    }

    /// <summary>The fraction of the managed heap that is in use.</summary>
    public static double GetManagedMemoryRate()
    {
        var memory = GC.GetGCMemoryInfo();
        return memory.TotalCommittedBytes == 0 ? 0 : (double)GC.GetTotalMemory(forceFullCollection: false) / memory.TotalCommittedBytes;
    }

    protected override void OnCreated() => Live.Value = this;
}
