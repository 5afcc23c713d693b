using System.Text.Json;
using Orvane.Engine;
using Orvane.Nets;
using Orvane.Rooms;
using Orvane.Server;

namespace Orvane.Desktop;

/// <summary>An HTTP connection with rooms over a web socket, for games that run in real time.</summary>
internal sealed class WebConnection(IHttpTransport transport, Uri server, ServerKeys keys, Uri? publicAddress = null) : IConnection
{
    /// <summary>Connects to a server in this process and disposes it with the connection.</summary>
    public WebConnection(LocalServer own)
        : this(own, own.Address, own.Keys, own.PublicAddress) { }

    /// <summary>Connects to a remote server.</summary>
    public WebConnection(Uri server, ServerKeys keys)
        : this(new HttpTransport(server), server, keys) { }

    public Uri Address => server;

    public void Connect(Game game)
    {
        game.Jobs.RunInBackground = true;
        game.Web.Transport = transport;
        Netplay.Use(new WebSocketTransport(server));
        Config.Connect(server, JsonSerializer.Serialize(keys), publicAddress);
    }

    public void Dispose() => (transport as IDisposable)?.Dispose();
}
