namespace Orvane.Assets;

/// <summary>Data that is loaded by name, like a picture: records and tables of settings.</summary>
public abstract class DataAsset : IMortal, IDisposable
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
