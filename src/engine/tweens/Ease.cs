namespace Orvane.Engine;

/// <summary>An easing curve.</summary>
public enum Ease
{
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBounce, OutBounce, InOutBounce,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    Spring,
}

public static class Easing
{
    private const float Overshoot = 1.70158f;
    private const float Period = 0.3f;

    /// <summary>
    /// Maps normalised time to progress, both from 0 to 1. The exponential curves miss both ends by 1/1024. Only Linear and
    /// Spring clamp t; the others extrapolate.
    /// </summary>
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.Linear => Math.Clamp(t, 0, 1),
        Ease.InQuad => t * t,
        Ease.OutQuad => 1 - Power(1 - t, 2),
        Ease.InOutQuad => InOut(t, 2),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1 - Power(1 - t, 3),
        Ease.InOutCubic => InOut(t, 3),
        Ease.InQuart => Power(t, 4),
        Ease.OutQuart => 1 - Power(1 - t, 4),
        Ease.InOutQuart => InOut(t, 4),
        Ease.InQuint => Power(t, 5),
        Ease.OutQuint => 1 - Power(1 - t, 5),
        Ease.InOutQuint => InOut(t, 5),
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.InExpo => MathF.Pow(2, 10 * (t - 1)),
        Ease.OutExpo => 1 - MathF.Pow(2, -10 * t),
        Ease.InOutExpo => t < 0.5f ? MathF.Pow(2, 10 * (2 * t - 1)) / 2 : 1 - MathF.Pow(2, -10 * (2 * t - 1)) / 2,
        Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
        Ease.OutCirc => MathF.Sqrt(1 - (t - 1) * (t - 1)),
        Ease.InOutCirc => t < 0.5f ? (1 - MathF.Sqrt(1 - 4 * t * t)) / 2 : (MathF.Sqrt(1 - Power(2 * t - 2, 2)) + 1) / 2,
        Ease.InBounce => 1 - OutBounce(1 - t),
        Ease.OutBounce => OutBounce(t),
        Ease.InOutBounce => t < 0.5f ? (1 - OutBounce(1 - 2 * t)) / 2 : (1 + OutBounce(2 * t - 1)) / 2,
        Ease.InBack => InBack(t, Overshoot),
        Ease.OutBack => 1 - InBack(1 - t, Overshoot),
        Ease.InOutBack => t < 0.5f ? InBack(2 * t, Overshoot * 1.525f) / 2 : 1 - InBack(2 - 2 * t, Overshoot * 1.525f) / 2,
        Ease.InElastic => t is 0 or 1 ? t : -Swing(t - 1, t - 1),
        Ease.OutElastic => t is 0 or 1 ? t : 1 + Swing(-t, t),
        Ease.InOutElastic => t is 0 or 1 ? t : t < 0.5f ? -Swing(2 * t - 1, 2 * t - 1) / 2 : 1 + Swing(1 - 2 * t, 2 * t - 1) / 2,
        Ease.Spring => Spring(Math.Clamp(t, 0, 1)),
        _ => throw new ArgumentOutOfRangeException(nameof(ease), ease, "There is no such curve."),
    };

    private static float Power(float t, int power)
    {
        var result = t;
        for (; power > 1; power--)
            result *= t;
        return result;
    }

    private static float InOut(float t, int power) => t < 0.5f ? Power(2 * t, power) / 2 : 1 - Power(2 - 2 * t, power) / 2;

    private static float InBack(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    private static float Swing(float strength, float t) =>
        MathF.Pow(2, 10 * strength) * MathF.Sin((t - Period / 4) * 2 * MathF.PI / Period);

    private static float OutBounce(float t)
    {
        const float steepness = 7.5625f;
        const float span = 2.75f;
        return t switch
        {
            < 1 / span => steepness * t * t,
            < 2 / span => steepness * Power(t - 1.5f / span, 2) + 0.75f,
            < 2.5f / span => steepness * Power(t - 2.25f / span, 2) + 0.9375f,
            _ => steepness * Power(t - 2.625f / span, 2) + 0.984375f,
        };
    }

    private static float Spring(float t) =>
        (MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f) + t) * (1 + 1.2f * (1 - t));
}
