using System.Collections.Concurrent;
using System.Net.WebSockets;

namespace Orvane.Rooms;

/// <summary>Reaches the room service over a web socket. The socket runs on pool threads; the game only polls.</summary>
/// <param name="server">The game server's HTTP address.</param>
public sealed class WebSocketTransport(Uri server) : IRoomTransport
{
    /// <summary>The room list of a full lobby is much larger than anything a client may send.</summary>
    private const int MaxIncomingBytes = 8 << 20;

    private readonly Uri _address = new UriBuilder(new Uri(server, WebSocketPump.UrlPath))
    {
        Scheme = server.Scheme == Uri.UriSchemeHttps ? Uri.UriSchemeWss : Uri.UriSchemeWs,
    }.Uri;

    private (WebSocketPump Pump, ConcurrentQueue<byte[]> Incoming, Task Running)? _connection;

    public bool IsAlive => _connection is { } connection && (!connection.Running.IsCompleted || !connection.Incoming.IsEmpty);

    public void Open()
    {
        Close();
        var (pump, incoming) = (new WebSocketPump(), new ConcurrentQueue<byte[]>());
        _connection = (pump, incoming, Task.Run(() => Run(pump, incoming)));
    }

    public void Close()
    {
        _connection?.Pump.Close();
        _connection = null;
    }

    public void Send(byte[] message) => _connection?.Pump.Send(message);

    public byte[]? Receive() => _connection is { } connection && connection.Incoming.TryDequeue(out var message) ? message : null;

    private async Task Run(WebSocketPump pump, ConcurrentQueue<byte[]> incoming)
    {
        using var socket = new ClientWebSocket();
        using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(RoomLimits.SilenceTimeout));
        if (_address.IsLoopback)
            socket.Options.Proxy = null;
        try
        {
            await socket.ConnectAsync(_address, timeout.Token).ConfigureAwait(false);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException)
        {
            return;
        }
        await pump.Run(socket, MaxIncomingBytes, incoming.Enqueue).ConfigureAwait(false);
    }
}
