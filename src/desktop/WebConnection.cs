using Orvane.Engine;
using Orvane.Nets;
using Orvane.Rooms;

namespace Orvane.Desktop;

/// <summary>An HTTP connection with rooms over a web socket, for games that run in real time.</summary>
/// <param name="keysFile">The server's "keys.json".</param>
internal sealed class WebConnection(IHttpTransport transport, Uri server, string keysFile) : IConnection
{
    /// <summary>Connects to a server in this process and disposes it with the connection.</summary>
    public WebConnection(LocalServer own)
        : this(own, own.Address, own.KeysFile) { }

    /// <summary>Connects to a remote server.</summary>
    public WebConnection(Uri server, string keysFile)
        : this(new HttpTransport(), server, keysFile) { }

    public Uri Address => server;

    public void Connect(Game game)
    {
        game.Jobs.RunInBackground = true;
        game.Web.Transport = transport;
        Netplay.Use(new WebSocketTransport(server));
        Config.Connect(server, File.ReadAllText(keysFile));
    }

    public void Dispose() => (transport as IDisposable)?.Dispose();
}
