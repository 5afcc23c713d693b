using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>How the games of this program reach their server.</summary>
internal interface IConnection : IDisposable
{
    /// <summary>Of the server.</summary>
    Uri Address { get; }

    /// <summary>Runs for every game before its first objects are made.</summary>
    void Connect(Game game);
}
