/*
 * Opens each gallery exhibit, plays its script one frame at a time and then, if the exhibit comes
 * to rest, measures that updating and drawing it allocate no memory.
 */
using Orvane.Gallery;
using SkiaSharp;

namespace Orvane.Tests;

public sealed class GalleryTests
{
    /// <summary>
    /// Names, not exhibits, are the test data; each case looks up its own exhibit.
    /// </summary>
    public static TheoryData<string> Names => [.. Exhibits.All.Select(exhibit => exhibit.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void An_exhibit_runs_its_script_and_allocates_nothing_when_idle(string name)
    {
        using var test = TestGame.Empty(code: typeof(Exhibit).Assembly);
        var exhibit = Exhibits.All.Single(exhibit => exhibit.Name == name);
        Exhibits.Open(exhibit);
        test.Step();
        // The script is enumerated lazily, so its next part runs only after the frame before it.
        foreach (var _ in exhibit.Script(test.Hand).SelectMany(act => act))
            test.Step();
        if (!exhibit.BecomesIdle)
            return;

        // The garbage collector may charge its own allocations to one round, but never to all of them.
        using var surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
        test.Run(3);
        var fewest = long.MaxValue;
        // One round without allocations is proof enough and ends the loop.
        for (var round = 0; round < 10 && fewest > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 3; frame++)
            {
                test.Step();
                test.Game.Drawing.Draw(surface.Canvas, new Screen(Screen.Width, Screen.Height));
            }
            fewest = Math.Min(fewest, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, fewest);
    }
}
