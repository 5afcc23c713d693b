/*
 * Starts fades and shakes for a story. Each action passes its own settings and the completion
 * callback to the shared StoryEffectHelper, which runs the effect, so these classes keep no state
 * about its progress.
 */
using Orvane.Stories;

namespace Orvane.StoryActions;

/// <summary>A screen effect. The action is done when the effect ends.</summary>
public abstract class EffectPlayer : WaitingForCompletionAction
{
    /// <summary>
    /// Handed to the helper unchanged; no range is checked here.
    /// </summary>
    protected readonly float _time;

    protected static StoryEffectHelper Effects => StoryEffectHelper.Instance;
}

public sealed class FadeIn : EffectPlayer
{
    private readonly bool _destroysOnComplete;
    private readonly Color _color = Color.Black;

    protected override void Execute(Action completion) => Effects.FadeIn(_time, _destroysOnComplete, _color, completion);
}

public sealed class FadeOut : EffectPlayer
{
    private readonly bool _destroysOnComplete;
    private readonly Color _color = Color.Black;

    /// <summary>
    /// Readable from outside, unlike the colour of the other fades.
    /// </summary>
    public Color Color => _color;

    protected override void Execute(Action completion) => Effects.FadeOut(_time, _destroysOnComplete, _color, completion);
}

public sealed class FadePlayer : EffectPlayer
{
    private readonly Color _color = Color.Black;

    /// <summary>
    /// With null for onTurnDark, this action has nothing run at that point and is told only of the
    /// completion.
    /// </summary>
    protected override void Execute(Action completion) => Effects.Fade(_time, completion, onTurnDark: null, _color);
}

public sealed class ShakePlayer : EffectPlayer
{
    private readonly float _x;
    private readonly float _y;

    protected override void Execute(Action completion) => Effects.Shake(_x, _y, _time, completion);
}
