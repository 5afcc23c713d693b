namespace Orvane;

/// <summary>Covers the screen with a colour and clears it again.</summary>
public sealed class FadeScreen : AlphaTweenEffect
{
    public void FadeOut(float time, Action? completion) => IncreaseAlpha(time, completion);

    public void FadeOut(float time, bool destroysOnComplete, Color color, Action? completion)
    {
        _tempColor = color;
        IncreaseAlpha(time, destroysOnComplete, completion);
    }

    public void FadeIn(float time, Action? completion) => DecreaseAlpha(time, completion);

    public void FadeIn(float time, bool destroysOnComplete, Color color, Action? completion)
    {
        _tempColor = color;
        DecreaseAlpha(time, destroysOnComplete, completion);
    }

    /// <summary>Fades out and in again, then destroys the object.</summary>
    /// <param name="onTurnDark">Called while the screen is fully covered.</param>
    public void Play(float time, Action? completion, Action? onTurnDark, Color color) =>
        FadeOut(time, destroysOnComplete: false, color, () =>
        {
            onTurnDark?.Invoke();
            DecreaseAlpha(time, destroysOnComplete: true, completion);
        });
}
