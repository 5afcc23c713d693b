namespace Orvane.Server;

/// <summary>
/// Fault injection for tests and developers. A fault affects the next batch that contains its path (any batch if the path is
/// null), once by default.
/// </summary>
public sealed class Faults
{
    private readonly Lock _lock = new();
    private readonly List<Fault> _faults = [];

    /// <summary>Raised with a description when a fault meets a request.</summary>
    public event Action<string>? Struck;

    /// <summary>How long every reply takes, in addition to other delays.</summary>
    public TimeSpan Latency { get; set; }

    internal enum Kind
    {
        DropReply,
        Late,
        ServerError,
        Garbage,
        Maintenance,
        ForcedUpdate,
        WrongSignature,
        Restart,
        Unreachable,
    }

    /// <summary>The batch is applied, but no response is sent.</summary>
    public void DropReplyAfterApplying(string? path = null, int times = 1) => Add(Kind.DropReply, path, times);

    /// <summary>The batch is applied and the response is delayed.</summary>
    public void DelayReply(TimeSpan by, string? path = null, int times = 1) => Add(Kind.Late, path, times, by);

    /// <summary>Status 500; nothing is applied.</summary>
    public void FailWithServerError(string? path = null, int times = 1) => Add(Kind.ServerError, path, times);

    /// <summary>The batch is applied, but the response is unreadable.</summary>
    public void CorruptReply(string? path = null, int times = 1) => Add(Kind.Garbage, path, times);

    /// <summary>Status 503 with a message for the player; nothing is applied.</summary>
    public void CloseForMaintenance(string? path = null, int times = 1) => Add(Kind.Maintenance, path, times);

    /// <summary>Status 403: the client is too old. Nothing is applied.</summary>
    public void ForceUpdate(string? path = null, int times = 1) => Add(Kind.ForcedUpdate, path, times);

    /// <summary>Status 401, as if the client had signed with a wrong key; nothing is applied.</summary>
    public void RefuseSignature(string? path = null, int times = 1) => Add(Kind.WrongSignature, path, times);

    /// <summary>The server crashes halfway through the batch and restarts. Nothing is applied and no response is sent.</summary>
    public void RestartInTheMiddle(string? path = null, int times = 1) => Add(Kind.Restart, path, times);

    /// <summary>The server is unreachable; nothing is applied.</summary>
    public void Disconnect(string? path = null, int times = 1) => Add(Kind.Unreachable, path, times);

    /// <summary>Injects a fault by name, for scripts. "down" and "hang" last until "up"; the others happen once.</summary>
    /// <returns>False if the name is unknown.</returns>
    public bool TryInject(string word, string? path = null)
    {
        Action<string?, int>? inject = word switch
        {
            "down" => (path, _) => Disconnect(path, int.MaxValue),
            // Long after any client has given up waiting.
            "hang" => (path, _) => DelayReply(TimeSpan.FromSeconds(600), path, int.MaxValue),
            "lost" => DropReplyAfterApplying,
            "late" => (path, times) => DelayReply(TimeSpan.FromSeconds(11), path, times),
            "slow" => (path, times) => DelayReply(TimeSpan.FromSeconds(0.3), path, times),
            "error" => FailWithServerError,
            "garbage" => CorruptReply,
            "maintenance" => CloseForMaintenance,
            "update" => ForceUpdate,
            "signature" => RefuseSignature,
            "crash" => RestartInTheMiddle,
            "up" => (_, _) => Clear(),
            _ => null,
        };
        inject?.Invoke(path, 1);
        return inject is not null;
    }

    /// <summary>Whether a fault that was injected with exactly this path still waits for its request.</summary>
    public bool IsPending(string? path)
    {
        lock (_lock)
            return _faults.Exists(fault => fault.Path == path);
    }

    public void Clear()
    {
        lock (_lock)
            _faults.Clear();
    }

    internal Fault? Take(IEnumerable<string> paths)
    {
        lock (_lock)
        {
            var fault = _faults.Find(fault => fault.Path is null || paths.Contains(fault.Path));
            if (fault is null)
                return null;
            if (--fault.TimesLeft == 0)
                _faults.Remove(fault);
            Struck?.Invoke($"{fault.Kind} at {fault.Path ?? paths.LastOrDefault()}");
            return fault;
        }
    }

    private void Add(Kind kind, string? path, int times, TimeSpan delay = default)
    {
        lock (_lock)
            _faults.Add(new Fault(kind, path, delay) { TimesLeft = times });
    }

    internal sealed record Fault(Kind Kind, string? Path, TimeSpan Delay)
    {
        public int TimesLeft { get; set; }
    }
}
