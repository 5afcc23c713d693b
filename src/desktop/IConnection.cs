using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>Connects games to their server.</summary>
internal interface IConnection : IDisposable
{
    /// <summary>The server's address.</summary>
    Uri Address { get; }

    /// <summary>Called for every new game before its first scene is built.</summary>
    void Connect(Game game);
}
