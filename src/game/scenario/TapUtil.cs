namespace Orvane.Commons;

internal static class TapUtil
{
    /// <summary>Ends when a touch anywhere on the screen is lifted. A click may begin and end within one frame.</summary>
    public static IEnumerator<Wait> WaitTapRoutine()
    {
        var input = Game.Current.Input;
        while (input.TouchCount == 0 && !input.WentDown)
            yield return Wait.Frame;
        while (input.TouchCount > 0 && !input.WentUp)
            yield return Wait.Frame;
    }
}
