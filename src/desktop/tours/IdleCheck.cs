using Orvane.Battles;
using Orvane.Engine;
using SkiaSharp;

namespace Orvane.Desktop;

/// <summary>Reports a screen that allocates in every frame although it is left alone. Timers may allocate when they fire.</summary>
internal static class IdleCheck
{
    /// <summary>Long enough for a line of text to be typed or a number to count up.</summary>
    private const int MostFrames = 300;

    /// <summary>Takes no frames unless the last one has allocated.</summary>
    public static IEnumerable<int> Run(TourPlayer player)
    {
        for (var frame = 0; IsIdle(player) && player.AllocatedInLastFrame + AllocatedByDrawing(player.Game) is > 0 and var bytes; frame++)
        {
            if (frame == MostFrames)
            {
                player.Tour.Report($"The screen is idle but allocates in every frame, {bytes} bytes in the last one.");
                yield break;
            }
            yield return 0;
        }
    }

    public static bool IsIdle(TourPlayer player) => !player.IsBusy && !player.Game.Input.IsHeld && !Battle.HasInstance;

    private static long AllocatedByDrawing(Game game)
    {
        using var canvas = new SKNoDrawCanvas(Screen.Width, Screen.Height);
        var before = GC.GetAllocatedBytesForCurrentThread();
        game.Drawing.Draw(canvas, new Screen(Screen.Width, Screen.Height));
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
