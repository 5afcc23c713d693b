using System.Buffers;
using System.Net.WebSockets;
using System.Threading.Channels;

namespace Orvane.Rooms;

/// <summary>Moves whole messages through one web socket, on the client or the server. Sending and closing never block.</summary>
public sealed class WebSocketPump
{
    /// <summary>The path of the room service at the game server's address.</summary>
    public const string UrlPath = "/rooms";

    private const int ReceiveChunk = 4096;

    /// <summary>How long a closing socket may take to send what is still queued.</summary>
    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(2);

    private readonly Channel<byte[]> _outgoing = Channel.CreateBounded<byte[]>(RoomLimits.MaxQueuedMessages);
    private readonly TaskCompletionSource _closing = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private long _queuedBytes;

    /// <summary>Queues a message. A full queue means that the other end has stopped reading, and closes the socket.</summary>
    public void Send(byte[] message)
    {
        var before = Interlocked.Add(ref _queuedBytes, message.Length) - message.Length;
        if (before > RoomLimits.MaxQueuedBytes || !_outgoing.Writer.TryWrite(message))
            Close();
    }

    /// <summary>Closes the socket after the queued messages have been sent.</summary>
    public void Close()
    {
        _outgoing.Writer.TryComplete();
        _closing.TrySetResult();
    }

    /// <summary>Runs until either end closes the socket, it breaks, or a message exceeds <paramref name="maxBytes"/>.</summary>
    public async Task Run(WebSocket socket, int maxBytes, Action<byte[]> received)
    {
        var both = Task.WhenAll(CloseAfter(() => SendAll(socket)), CloseAfter(() => ReceiveAll(socket, maxBytes, received)));
        await _closing.Task.ConfigureAwait(false);
        await Task.WhenAny(both, Task.Delay(CloseTimeout)).ConfigureAwait(false);
        socket.Abort();
        await both.ConfigureAwait(false);
    }

    private static async Task ReceiveAll(WebSocket socket, int maxBytes, Action<byte[]> received)
    {
        var buffer = new ArrayBufferWriter<byte>();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.GetMemory(ReceiveChunk), CancellationToken.None).ConfigureAwait(false);
            buffer.Advance(part.Count);
            if (part.MessageType != WebSocketMessageType.Binary || buffer.WrittenCount > maxBytes)
                return;
            if (!part.EndOfMessage)
                continue;
            received(buffer.WrittenSpan.ToArray());
            buffer.ResetWrittenCount();
        }
    }

    private async Task SendAll(WebSocket socket)
    {
        await foreach (var message in _outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
        {
            await socket.SendAsync(message, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None).ConfigureAwait(false);
            Interlocked.Add(ref _queuedBytes, -message.Length);
        }
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None).ConfigureAwait(false);
    }

    private async Task CloseAfter(Func<Task> direction)
    {
        try
        {
            await direction().ConfigureAwait(false);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
        {
            // A broken socket ends the connection in the same way as a closed one.
        }
        finally
        {
            Close();
        }
    }
}
