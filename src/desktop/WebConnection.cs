using Orvane.Engine;
using Orvane.Nets;

namespace Orvane.Desktop;

/// <summary>An HTTP connection, for games that run in real time.</summary>
/// <param name="keysFile">The server's "keys.json".</param>
internal sealed class WebConnection(ILine line, Uri server, string keysFile) : IConnection
{
    /// <summary>Connects to a server in this process and disposes it with the connection.</summary>
    public WebConnection(LocalServer own)
        : this(own, own.Address, own.KeysFile) { }

    /// <summary>Connects to a remote server.</summary>
    public WebConnection(Uri server, string keysFile)
        : this(new HttpLine(), server, keysFile) { }

    public Uri Address => server;

    public void Connect(Game game)
    {
        game.Jobs.RunBeside = true;
        game.Web.Line = line;
        Config.Connect(server, File.ReadAllText(keysFile));
    }

    public void Dispose() => (line as IDisposable)?.Dispose();
}
