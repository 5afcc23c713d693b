using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>The render target of a window.</summary>
internal abstract class Surface : IDisposable
{
    public abstract void Show(Game game);

    /// <summary>Call after the window has changed in any way. Its contents may be lost, and its size may be another.</summary>
    public virtual void Refresh() { }

    public abstract void Dispose();
}
