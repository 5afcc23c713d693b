namespace Orvane.Rooms;

/// <summary>
/// Connects clients to a <see cref="RoomService"/> in the same process, for tests and tours. It has no thread: messages move when any
/// client polls, after a simulated latency on the given clock. Each connection keeps its order.
/// </summary>
/// <param name="service">Called when the service is first needed.</param>
public sealed class InProcessNetwork(Func<RoomService> service, Func<double> now, int seed = 0)
{
    private readonly Random _random = new(seed);
    private readonly PriorityQueue<Action, (double Time, long Order)> _inFlight = new();
    private long _sentCount;

    /// <summary>Seconds that a message takes between a client and the service, in either direction.</summary>
    public double Latency { get; set; }

    /// <summary>Upper limit of the random extra latency of each message, in seconds.</summary>
    public double Jitter { get; set; }

    private RoomService Service => service();

    public Transport CreateTransport() => new(this);

    private void Schedule(ref double lastArrival, Action arrive)
    {
        lastArrival = Math.Max(lastArrival, now() + Latency + Jitter * _random.NextDouble());
        _inFlight.Enqueue(arrive, (lastArrival, _sentCount++));
    }

    private void DeliverDue()
    {
        while (_inFlight.TryPeek(out _, out var next) && next.Time <= now())
            _inFlight.Dequeue()();
        Service.Tick();
    }

    /// <summary>One client's connection.</summary>
    public sealed class Transport : IRoomTransport
    {
        private readonly InProcessNetwork _network;
        private readonly Queue<byte[]> _incoming = [];
        private RoomPeer? _peer;
        private double _lastToService;
        private double _lastToClient;

        internal Transport(InProcessNetwork network) => _network = network;

        public bool IsAlive => _peer is not null || _incoming.Count > 0;

        /// <summary>While set, everything in both directions is lost, so each end has to notice the silence.</summary>
        public bool IsCut { get; set; }

        /// <summary>The traffic sent so far, as the service counts it against <see cref="RoomLimits.BytesPerSecond"/>.</summary>
        public long ChargedBytes { get; private set; }

        public void Open()
        {
            Close();
            RoomPeer? peer = null;
            _peer = peer = _network.Service.Open(message => ToClient(() => _incoming.Enqueue(message)), () => ToClient(() => _peer = null));

            // What arrives for an earlier connection is discarded.
            void ToClient(Action arrive) => _network.Schedule(ref _lastToClient, () =>
            {
                if (_peer == peer && !IsCut)
                    arrive();
            });
        }

        public void Close()
        {
            ToService(peer => _network.Service.Close(peer));
            _peer = null;
            _incoming.Clear();
        }

        public void Send(byte[] message)
        {
            ChargedBytes += message.Length + RoomLimits.MessageOverhead;
            ToService(peer => _network.Service.Receive(peer, message));
        }

        public byte[]? Receive()
        {
            if (_incoming.Count == 0)
                _network.DeliverDue();
            return _incoming.TryDequeue(out var message) ? message : null;
        }

        private void ToService(Action<RoomPeer> arrive)
        {
            if (_peer is not { } peer || IsCut)
                return;
            _network.Schedule(ref _lastToService, () => arrive(peer));
            // Without this, the last client to disconnect would stay in its room until another one polls.
            _network.DeliverDue();
        }
    }
}
