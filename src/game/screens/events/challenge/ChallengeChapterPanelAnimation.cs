/*
 * Runs a tween that shrinks the object to 0.98 in half a second and lets it grow back in the next.
 */
using System.Numerics;

namespace Orvane.ChallengeQuests;

/// <summary>Makes its object pulse once a second.</summary>
public sealed class ChallengeChapterPanelAnimation : Component
{
    private const float SmallestScale = 0.98f;
    private const double HalfPeriod = 0.5;

    private Tween? _pulse;

    public void Play()
    {
        // Ends a pulse that is still running, so that repeated calls don't leave two tweens on one
        // object.
        Stop();
        _pulse = Tween.Value(this, 1, SmallestScale, HalfPeriod, Ease.InQuad, OnUpdateLocalScale, loop: LoopType.PingPong);
    }

    public void Stop()
    {
        _pulse?.Stop();
        OnUpdateLocalScale(1);
    }

    private void OnUpdateLocalScale(float scale) => Object.LocalScale = new Vector3(scale);
}
