using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>What a window shows the game on.</summary>
internal abstract class Surface : IDisposable
{
    public abstract void Show(Game game);
    public abstract void Dispose();
}
