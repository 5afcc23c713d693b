namespace Orvane.Assets;

/// <summary>Base class of data loaded by name: records and settings.</summary>
public abstract class DataAsset : IDestroyable, IDisposable
{
    [NotSaved]
    private bool _isDestroyed;

    public bool IsDestroyed => _isDestroyed;

    public void Dispose()
    {
        _isDestroyed = true;
        GC.SuppressFinalize(this);
    }
}
