using System.Numerics;
using Orvane.GachaResults;

namespace Orvane.Desktop;

internal static class GachaSteps
{
    private static readonly Vector2 Corner = new(10, 900);

    /// <summary>Taps through the draw animation, after the pull, until the result screen is shown.</summary>
    [Step("gacha skip")]
    private static IEnumerable<int> Skip(TourPlayer player)
    {
        const int maxTaps = 1000;
        for (var taps = 0; RootObject.GetInstance<GachaResult>() is null; taps++)
        {
            if (taps == maxTaps)
                throw new TourException("The draw animation did not end.");
            foreach (var frame in player.Input.Drag(Corner, Corner, 0.05))
                yield return frame;
        }
    }
}
