namespace Orvane;

/// <summary>Delays in the form of coroutines. Each takes at least one frame.</summary>
public static class CoroutineUtil
{
    public static IEnumerator<Wait> WaitForRealTimeSeconds(float duration)
    {
        yield return Wait.Seconds(duration, Clock.Real);
    }

    public static IEnumerator<Wait> WaitForFixedTimeSeconds(float duration)
    {
        var end = Game.Current.Time.Step + duration;
        yield return Wait.Frame;
        while (Game.Current.Time.Step < end - 1e-9)
            yield return Wait.Step;
    }
}
