namespace Orvane.Engine;

/// <summary>
/// The states that an animator can play, written as text ("animators/popup.xml"). Any object whose parts have the right names can
/// use it; parts that it lacks are passed over.
/// </summary>
public sealed class AnimatorController : IMortal, IDisposable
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
/// <param name="Seconds">How long it takes.</param>
/// <param name="IsLoop">Whether it begins again after its end; else its end stays.</param>
/// <param name="Trigger">The trigger that starts it, if one does.</param>
internal sealed record AnimatorState(string Name, double Seconds, bool IsLoop, string? Trigger, IReadOnlyList<Track> Tracks);
