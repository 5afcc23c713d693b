namespace Orvane.Engine;

/// <summary>The game's HTTP client. Responses are delivered at the start of a frame, before input events.</summary>
public sealed class Web
{
    private readonly Game _game;
    private readonly List<(PendingRequest Exchange, WebReply Reply, double Time)> _arriving = [];

    internal Web(Game game)
    {
        _game = game;
        game.During(Phase.Arrivals, Deliver);
    }

    /// <summary>Set by the host. The default is offline.</summary>
    public IHttpTransport Transport { get; set; } = new OfflineTransport();

    public bool IsConnected => Transport.IsConnected;

    public PendingRequest Post(Uri address, byte[] body, IReadOnlyDictionary<string, string>? headers = null)
    {
        var request = new WebRequest(address, body);
        return Send(headers is null ? request : request with { Headers = headers });
    }

    /// <summary>Sends a GET request. A "file://" address reads a local file.</summary>
    public PendingRequest Get(Uri address) => Send(new WebRequest(address));

    private PendingRequest Send(WebRequest request)
    {
        var exchange = new PendingRequest(request);
        var transport = request.Address.IsFile ? FileTransport.Shared : Transport;
        var aborted = exchange.Aborted;
        _game.Jobs.Run(
            () => transport.Send(request, aborted),
            (reply, error) => Arrive(exchange, reply ?? WebReply.NoConnection(error!.Message)));
        return exchange;
    }

    private void Arrive(PendingRequest exchange, WebReply reply)
    {
        if (reply.Delay == TimeSpan.Zero)
            exchange.Finish(reply);
        else if (reply.Delay != TimeSpan.MaxValue)
            _arriving.Add((exchange, reply, _game.Time.Real + reply.Delay.TotalSeconds));
    }

    private void Deliver()
    {
        for (var i = 0; i < _arriving.Count; i++)
        {
            var (exchange, reply, time) = _arriving[i];
            if (_game.Time.Real < time)
                continue;
            exchange.Finish(reply);
            _arriving.RemoveAt(i--);
        }
    }

    private sealed class OfflineTransport : IHttpTransport
    {
        public bool IsConnected => false;

        public WebReply Send(WebRequest request, CancellationToken aborted) => WebReply.NoConnection("There is no network.");
    }

    private sealed class FileTransport : IHttpTransport
    {
        public static readonly FileTransport Shared = new();

        public bool IsConnected => true;

        public WebReply Send(WebRequest request, CancellationToken aborted) =>
            File.Exists(request.Address.LocalPath)
                ? new WebReply(200, File.ReadAllBytes(request.Address.LocalPath))
                : new WebReply(404, []) { Error = "There is no such file." };
    }
}
