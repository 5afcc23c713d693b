namespace Orvane.Server;

/// <summary>Limits failed attempts to prevent password guessing.</summary>
internal sealed class AttemptLimiter
{
    private const int MaxFailures = 5;
    private static readonly TimeSpan Lockout = TimeSpan.FromHours(1);

    private readonly Dictionary<string, (int Count, DateTimeOffset Last)> _failed = [];

    public bool IsAllowed(string key, DateTimeOffset now) =>
        !_failed.TryGetValue(key, out var tries) || tries.Count < MaxFailures || now - tries.Last > Lockout;

    public void Count(string key, DateTimeOffset now)
    {
        foreach (var old in _failed.Where(tries => now - tries.Value.Last > Lockout).ToList())
            _failed.Remove(old.Key);
        _failed[key] = (_failed.GetValueOrDefault(key).Count + 1, now);
    }
}
