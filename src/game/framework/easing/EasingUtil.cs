namespace Orvane;

/// <summary>Easing curves as functions of start, end and progress, for callers that track time themselves.</summary>
public static class EasingUtil
{
    public static float linear(float start, float end, float value) => Travel(Ease.Linear, start, end, value);
    public static float spring(float start, float end, float value) => Travel(Ease.Spring, start, end, value);

    public static float easeInQuad(float start, float end, float value) => Travel(Ease.InQuad, start, end, value);
    public static float easeOutQuad(float start, float end, float value) => Travel(Ease.OutQuad, start, end, value);
    public static float easeInOutQuad(float start, float end, float value) => Travel(Ease.InOutQuad, start, end, value);

    public static float easeInCubic(float start, float end, float value) => Travel(Ease.InCubic, start, end, value);
    public static float easeOutCubic(float start, float end, float value) => Travel(Ease.OutCubic, start, end, value);
    public static float easeInOutCubic(float start, float end, float value) => Travel(Ease.InOutCubic, start, end, value);

    public static float easeInQuart(float start, float end, float value) => Travel(Ease.InQuart, start, end, value);
    public static float easeOutQuart(float start, float end, float value) => Travel(Ease.OutQuart, start, end, value);
    public static float easeInOutQuart(float start, float end, float value) => Travel(Ease.InOutQuart, start, end, value);

    public static float easeInQuint(float start, float end, float value) => Travel(Ease.InQuint, start, end, value);
    public static float easeOutQuint(float start, float end, float value) => Travel(Ease.OutQuint, start, end, value);
    public static float easeInOutQuint(float start, float end, float value) => Travel(Ease.InOutQuint, start, end, value);

    public static float easeInSine(float start, float end, float value) => Travel(Ease.InSine, start, end, value);
    public static float easeOutSine(float start, float end, float value) => Travel(Ease.OutSine, start, end, value);
    public static float easeInOutSine(float start, float end, float value) => Travel(Ease.InOutSine, start, end, value);

    public static float easeInExpo(float start, float end, float value) => Travel(Ease.InExpo, start, end, value);
    public static float easeOutExpo(float start, float end, float value) => Travel(Ease.OutExpo, start, end, value);
    public static float easeInOutExpo(float start, float end, float value) => Travel(Ease.InOutExpo, start, end, value);

    public static float easeInCirc(float start, float end, float value) => Travel(Ease.InCirc, start, end, value);
    public static float easeOutCirc(float start, float end, float value) => Travel(Ease.OutCirc, start, end, value);
    public static float easeInOutCirc(float start, float end, float value) => Travel(Ease.InOutCirc, start, end, value);

    public static float easeInBounce(float start, float end, float value) => Travel(Ease.InBounce, start, end, value);
    public static float easeOutBounce(float start, float end, float value) => Travel(Ease.OutBounce, start, end, value);
    public static float easeInOutBounce(float start, float end, float value) => Travel(Ease.InOutBounce, start, end, value);

    public static float easeInBack(float start, float end, float value) => Travel(Ease.InBack, start, end, value);
    public static float easeOutBack(float start, float end, float value) => Travel(Ease.OutBack, start, end, value);
    public static float easeInOutBack(float start, float end, float value) => Travel(Ease.InOutBack, start, end, value);

    public static float easeInElastic(float start, float end, float value) => Travel(Ease.InElastic, start, end, value);
    public static float easeOutElastic(float start, float end, float value) => Travel(Ease.OutElastic, start, end, value);
    public static float easeInOutElastic(float start, float end, float value) => Travel(Ease.InOutElastic, start, end, value);

    /// <summary>Interpolates between two angles in degrees along the shorter arc.</summary>
    public static float clerp(float start, float end, float value)
    {
        var way = end - start;
        if (way < -180)
            way += 360;
        else if (way > 180)
            way -= 360;
        return start + way * value;
    }

    /// <summary>A damped oscillation around 0.</summary>
    public static float punch(float amplitude, float value) =>
        value is 0 or 1 ? 0 : amplitude * MathF.Pow(2, -10 * value) * MathF.Sin(value * 2 * MathF.PI / 0.3f);

    private static float Travel(Ease ease, float start, float end, float value) => start + (end - start) * ease.At(value);
}
