using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>The render target of a window.</summary>
internal abstract class Surface : IDisposable
{
    public abstract void Show(Game game);
    public abstract void Dispose();
}
