/*
 * Tallies failures per key in memory and blocks a key at five, until more than an hour has passed
 * since its latest failure.
 */
namespace Orvane.Server;

/// <summary>Limits failed attempts to prevent password guessing.</summary>
internal sealed class Tries
{
    private const int Most = 5;
    private static readonly TimeSpan Pause = TimeSpan.FromHours(1);

    private readonly Dictionary<string, (int Count, DateTimeOffset Last)> _failed = [];

    public bool IsAllowed(string what, DateTimeOffset now) =>
        !_failed.TryGetValue(what, out var tries) || tries.Count < Most || now - tries.Last > Pause;

    public void Count(string what, DateTimeOffset now)
    {
        // Expired entries go before the increment, so a key that fails again after the pause
        // restarts at 1.
        foreach (var old in _failed.Where(tries => now - tries.Value.Last > Pause).ToList())
            _failed.Remove(old.Key);
        _failed[what] = (_failed.GetValueOrDefault(what).Count + 1, now);
    }
}
