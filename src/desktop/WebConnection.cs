using Orvane.Engine;
using Orvane.Nets;

namespace Orvane.Desktop;

/// <summary>Over the network, for games that live in real time.</summary>
/// <param name="keysFile">The server's "keys.json".</param>
internal sealed class WebConnection(Uri server, string keysFile) : IConnection
{
    private readonly HttpLine _line = new();
    private readonly LocalServer? _own;

    /// <summary>To a server that ends with this connection.</summary>
    public WebConnection(LocalServer own)
        : this(own.Address, own.KeysFile) => _own = own;

    public void Connect(Game game)
    {
        game.Jobs.RunBeside = true;
        game.Web.Line = _line;
        Config.Connect(server, File.ReadAllText(keysFile));
    }

    public void Dispose()
    {
        _line.Dispose();
        _own?.Dispose();
    }
}
