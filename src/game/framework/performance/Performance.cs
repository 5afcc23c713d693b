namespace Orvane;

/// <summary>
/// Lets the game run at full rate while somebody needs it (a battle, a download, a screen that opens) and spares the battery
/// otherwise.
/// </summary>
public sealed class Performance : Component
{
    public enum EnergyMode
    {
        High = 1,
        Low = 2,
    }

    private static readonly LiveInstance<Performance> Live = new();

    private readonly HashSet<object> _wasting = new(ReferenceEqualityComparer.Instance);

    /// <summary>Who asked to save, and whether the game was saving already.</summary>
    private readonly Dictionary<object, bool> _saving = new(ReferenceEqualityComparer.Instance);
    private EnergyMode _mode = EnergyMode.Low;
    private bool _isSaving = true;

    public static Performance? Instance => Live.Value;

    public int GetFrameRate => (_mode, _isSaving) switch
    {
        (EnergyMode.High, false) => 60,
        (EnergyMode.Low, true) => 20,
        _ => 30,
    };

    /// <summary>Follows the player's eco option from the next change of the rate on.</summary>
    public void SetEnergyMode(bool eco) => _mode = eco ? EnergyMode.Low : EnergyMode.High;

    /// <summary>Asks for full rate until the same owner takes it back.</summary>
    public void WasteEnergy(object? owner)
    {
        if (!IsEnabled)
            return;
        if (owner is not null)
            _wasting.Add(owner);
        if (!_isSaving)
            return;
        _isSaving = false;
        Game.FrameRate.Target = GetFrameRate;
        if (_mode == EnergyMode.High)
            Game.FrameRate.IsSynchronized = true;
    }

    /// <summary>Goes to the saving rate, whoever wants the full one.</summary>
    public void SaveEnergy(object? owner)
    {
        if (!IsEnabled)
            return;
        if (owner is not null)
            _saving[owner] = _isSaving;
        if (_isSaving)
            return;
        _isSaving = true;
        _wasting.Clear();
        Game.FrameRate.Target = GetFrameRate;
        Game.FrameRate.IsSynchronized = false;
    }

    /// <summary>Takes an owner's request back, for full rate or for saving.</summary>
    public void RestituteEnergy(object? owner)
    {
        if (!IsEnabled)
            return;
        if (owner is not null && _saving.Remove(owner, out var wasSaving))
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
                _wasting.Remove(owner);
            if (_wasting.Count > 0)
                return;
        }
        SaveEnergy(null);
    }

    /// <summary>The part of the managed heap that is in use.</summary>
    public static double GetManagedMemoryRate()
    {
        var memory = GC.GetGCMemoryInfo();
        return memory.TotalCommittedBytes == 0 ? 0 : (double)GC.GetTotalMemory(forceFullCollection: false) / memory.TotalCommittedBytes;
    }

    protected override void OnCreated()
    {
        Live.Value = this;
        SetEnergyMode(GameData.Exists && GameData.Instance.UserGameOption.ecoIsOn);
    }
}
