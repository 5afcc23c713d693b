/*
 * Computes eased values without keeping any state, so a caller passes its own progress, normally
 * from 0 to 1, on every step. The named curves differ only in the Ease they hand to Interpolate,
 * which maps the curve's output onto the range from start to end. clerp and punch do their own
 * arithmetic instead: clerp for angles, punch for an offset that is exactly 0 at progress 0 and 1.
 */
namespace Orvane;

/// <summary>Easing curves as functions of start, end and progress, for callers that track time themselves.</summary>
public static class EasingUtil
{
    public static float linear(float start, float end, float value) => Interpolate(Ease.Linear, start, end, value);
    public static float spring(float start, float end, float value) => Interpolate(Ease.Spring, start, end, value);

    /// <summary>
    /// In curves start slowly, Out curves end slowly and InOut curves do both. With the standard
    /// quadratic, easeInQuad(0, 100, 0.5) gives 25 and easeOutQuad gives 75, while easeInOutQuad
    /// gives 50.
    /// </summary>
    public static float easeInQuad(float start, float end, float value) => Interpolate(Ease.InQuad, start, end, value);
    public static float easeOutQuad(float start, float end, float value) => Interpolate(Ease.OutQuad, start, end, value);
    public static float easeInOutQuad(float start, float end, float value) => Interpolate(Ease.InOutQuad, start, end, value);

    /// <summary>
    /// Higher powers hold back longer: halfway through, the standard In curves reach 0.125 for
    /// cubic, 0.0625 for quart and about 0.031 for quint.
    /// </summary>
    public static float easeInCubic(float start, float end, float value) => Interpolate(Ease.InCubic, start, end, value);
    public static float easeOutCubic(float start, float end, float value) => Interpolate(Ease.OutCubic, start, end, value);
    public static float easeInOutCubic(float start, float end, float value) => Interpolate(Ease.InOutCubic, start, end, value);

    public static float easeInQuart(float start, float end, float value) => Interpolate(Ease.InQuart, start, end, value);
    public static float easeOutQuart(float start, float end, float value) => Interpolate(Ease.OutQuart, start, end, value);
    public static float easeInOutQuart(float start, float end, float value) => Interpolate(Ease.InOutQuart, start, end, value);

    public static float easeInQuint(float start, float end, float value) => Interpolate(Ease.InQuint, start, end, value);
    public static float easeOutQuint(float start, float end, float value) => Interpolate(Ease.OutQuint, start, end, value);
    public static float easeInOutQuint(float start, float end, float value) => Interpolate(Ease.InOutQuint, start, end, value);

    public static float easeInSine(float start, float end, float value) => Interpolate(Ease.InSine, start, end, value);
    public static float easeOutSine(float start, float end, float value) => Interpolate(Ease.OutSine, start, end, value);
    public static float easeInOutSine(float start, float end, float value) => Interpolate(Ease.InOutSine, start, end, value);

    public static float easeInExpo(float start, float end, float value) => Interpolate(Ease.InExpo, start, end, value);
    public static float easeOutExpo(float start, float end, float value) => Interpolate(Ease.OutExpo, start, end, value);
    public static float easeInOutExpo(float start, float end, float value) => Interpolate(Ease.InOutExpo, start, end, value);

    public static float easeInCirc(float start, float end, float value) => Interpolate(Ease.InCirc, start, end, value);
    public static float easeOutCirc(float start, float end, float value) => Interpolate(Ease.OutCirc, start, end, value);
    public static float easeInOutCirc(float start, float end, float value) => Interpolate(Ease.InOutCirc, start, end, value);

    /// <summary>
    /// Bounce curves touch the target several times but stay between start and end.
    /// </summary>
    public static float easeInBounce(float start, float end, float value) => Interpolate(Ease.InBounce, start, end, value);
    public static float easeOutBounce(float start, float end, float value) => Interpolate(Ease.OutBounce, start, end, value);
    public static float easeInOutBounce(float start, float end, float value) => Interpolate(Ease.InOutBounce, start, end, value);

    /// <summary>
    /// Back curves leave the range from start to end for a while, so they do not suit values that
    /// must stay inside it, such as an alpha.
    /// </summary>
    public static float easeInBack(float start, float end, float value) => Interpolate(Ease.InBack, start, end, value);
    public static float easeOutBack(float start, float end, float value) => Interpolate(Ease.OutBack, start, end, value);
    public static float easeInOutBack(float start, float end, float value) => Interpolate(Ease.InOutBack, start, end, value);

    /// <summary>
    /// Elastic curves swing past the range as well, repeatedly and with changing strength.
    /// </summary>
    public static float easeInElastic(float start, float end, float value) => Interpolate(Ease.InElastic, start, end, value);
    public static float easeOutElastic(float start, float end, float value) => Interpolate(Ease.OutElastic, start, end, value);
    public static float easeInOutElastic(float start, float end, float value) => Interpolate(Ease.InOutElastic, start, end, value);

    /// <summary>Interpolates between two angles in degrees along the shorter arc.</summary>
    public static float clerp(float start, float end, float value)
    {
        // From 350 to 10 the raw difference is -340, which becomes 20, so the angle rises through
        // 360 instead of falling through 180. A single correction is enough while both angles lie
        // within the same full turn. A difference of exactly 180 is left as it is.
        var delta = end - start;
        if (delta < -180)
            delta += 360;
        else if (delta > 180)
            delta -= 360;
        // The result is not wrapped: halfway from 350 to 10 it is 360, not 0.
        return start + delta * value;
    }

    /// <summary>A damped oscillation around 0.</summary>
    public static float punch(float amplitude, float value) =>
        value is 0 or 1 ? 0 : amplitude * MathF.Pow(2, -10 * value) * MathF.Sin(value * 2 * MathF.PI / 0.3f);

    /// <summary>
    /// A curve output of 0.25 between 10 and 20 gives 12.5. Nothing is clamped here, so outputs
    /// below 0 or above 1 land outside the range, and a start greater than end simply runs
    /// downwards.
    /// </summary>
    private static float Interpolate(Ease ease, float start, float end, float value) => start + (end - start) * ease.At(value);
}
