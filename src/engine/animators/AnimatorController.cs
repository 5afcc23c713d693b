namespace Orvane.Engine;

/// <summary>
/// The states that an animator can play, defined in XML ("animators/popup.xml"). Tracks find their objects by name; tracks for
/// missing objects are skipped.
/// </summary>
public sealed class AnimatorController : IDestroyable, IDisposable
{
    private readonly Dictionary<string, AnimatorState> _states;

    internal AnimatorController(string name, IEnumerable<AnimatorState> states)
    {
        Name = name;
        _states = states.ToDictionary(state => state.Name);
    }

    public string Name { get; }
    public bool IsDestroyed { get; private set; }

    public void Dispose() => IsDestroyed = true;

    internal AnimatorState? Find(string state) => _states.GetValueOrDefault(state);

    internal AnimatorState? FindByTrigger(string trigger) => _states.Values.FirstOrDefault(state => state.Trigger == trigger);
}

/// <param name="Name">The name by which the game plays it.</param>
/// <param name="Seconds">Its length.</param>
/// <param name="IsLoop">Whether it repeats. Otherwise it holds its final values.</param>
/// <param name="Trigger">The trigger that starts it, or null.</param>
internal sealed record AnimatorState(string Name, double Seconds, bool IsLoop, string? Trigger, IReadOnlyList<Track> Tracks);
