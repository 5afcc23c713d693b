/*
 * Publishes the listener that was enabled last, for readers of CurrentInstance.
 */
namespace Orvane;

/// <summary>The listener position for positional sounds.</summary>
public sealed class AudioListener2D : Component
{
    private static readonly LiveInstance<AudioListener2D> Current = new();

    public readonly float range;

    public static AudioListener2D? CurrentInstance => Current.Value;

    protected override void OnEnabled() => Current.Value = this;

    protected override void OnDisabled()
    {
        // When another listener has been enabled since, the slot is no longer this one's to empty.
        if (Current.Value == this)
            Current.Value = null;
    }
}
