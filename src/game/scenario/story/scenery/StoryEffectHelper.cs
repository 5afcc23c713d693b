using System.Numerics;

namespace Orvane.Stories;

/// <summary>Fades and shakes the story screen. The effects are children of this component's object.</summary>
public sealed class StoryEffectHelper : Component
{
    private static readonly LiveInstance<StoryEffectHelper> Live = new();

    private readonly Camera _camera = null!;
    private readonly GameObject _backdrop = null!;

    public static StoryEffectHelper Instance => Live.Value ?? throw new InvalidOperationException("No story is open.");

    public void Initialize() => Live.Value = this;

    /// <summary>Covers the screen at once. The next fade takes the cover over.</summary>
    public void Cover(Color color) => FadeOut(seconds: 0, destroysOnComplete: false, color, completion: static () => { });

    /// <summary>Covers the screen within the given time and clears it again within the same time.</summary>
    public void Fade(float seconds, Action completion, Action? onTurnDark, Color color) =>
        GetFadeInstance().Play(seconds, completion, onTurnDark, color);

    public void FadeOut(float seconds, bool destroysOnComplete, Color color, Action completion) =>
        GetFadeInstance().FadeOut(seconds, destroysOnComplete, color, completion);

    public void FadeIn(float seconds, bool destroysOnComplete, Color color, Action completion) =>
        GetFadeInstance().FadeIn(seconds, destroysOnComplete, color, completion);

    /// <summary>Shakes the stage by up to the given world units.</summary>
    public void Shake(float x, float y, float seconds, Action completion)
    {
        new GameObject("Shake", Object).Add<ShakeScreen>().Play(_camera.Object, x, y, seconds, completion);
        // The backdrop is as large as the screen. It is enlarged by what the shake can uncover, which decreases at the same rate.
        var width = _camera.Height * Screen.Width / Screen.Height;
        var scale = 1 + 2 * Math.Max(x / width, y / _camera.Height);
        Tween.Scale(_backdrop, Vector3.One, seconds, Ease.Linear, from: new Vector3(scale), clock: Clock.Real);
    }

    /// <summary>All fades share one cover for as long as it exists.</summary>
    private FadeScreen GetFadeInstance() => Object.InChildren<FadeScreen>() is { IsFinished: false } cover
        ? cover
        : Story.Instantiate("Fade", "cover", Object).Get<FadeScreen>()!;
}
