/*
 * Tweens a picture's alpha between 0 and 1. Both fades end up in ChangeAlpha, which applies the
 * starting alpha, lets the tween feed each value to OnUpdate, and at the end passes the completion
 * to OnComplete before it optionally calls Finish.
 */
namespace Orvane;

/// <summary>Fades a picture in or out. The picture is disabled while it is fully transparent.</summary>
public class AlphaTweenEffect : TweenEffect
{
    private readonly Picture _image = null!;
    /// <summary>
    /// Replaces the picture's own colour on each update. Its alpha is ignored, and it stays in use
    /// for later fades until it is set again.
    /// </summary>
    protected Color _tempColor = Color.White;

    public void IncreaseAlpha(float time, Action? completion) => IncreaseAlpha(time, destroysOnComplete: false, completion);

    public void IncreaseAlpha(float time, bool destroysOnComplete, Action? completion) =>
        ChangeAlpha(0, 1, time, Ease.InCirc, destroysOnComplete, completion);

    public void DecreaseAlpha(float time, Action? completion) => DecreaseAlpha(time, destroysOnComplete: false, completion);

    public void DecreaseAlpha(float time, bool destroysOnComplete, Action? completion) =>
        ChangeAlpha(1, 0, time, Ease.OutCirc, destroysOnComplete, completion);

    public override void OnUpdate(float value)
    {
        _image.Color = _tempColor.WithAlpha(value);
        // Deactivating this component's own object would stop the tween.
        if (_image.Object == Object)
            _image.IsEnabled = value != 0;
        else
            _image.Object.ActiveSelf = value != 0;
    }

    private void ChangeAlpha(float from, float to, float time, Ease ease, bool destroysOnComplete, Action? completion)
    {
        // Applied before the tween starts: 0 hides the picture ahead of a fade in, and 1 shows it
        // again ahead of a fade out.
        OnUpdate(from);
        Tween.Value(this, from, to, time, ease, OnUpdate, end: () =>
        {
            OnComplete(completion);
            if (destroysOnComplete)
                Finish();
        });
    }
}
