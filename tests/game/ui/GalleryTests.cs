using Orvane.Gallery;
using SkiaSharp;

namespace Orvane.Tests;

public sealed class GalleryTests
{
    public static TheoryData<string> Names => [.. Exhibits.All.Select(exhibit => exhibit.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void An_exhibit_can_be_visited_and_is_quiet_afterwards(string name)
    {
        using var test = TestGame.Empty();
        var exhibit = Exhibits.All.Single(exhibit => exhibit.Name == name);
        Exhibits.Open(exhibit);
        test.Step();
        foreach (var _ in exhibit.Visit(test.Hand).SelectMany(act => act))
            test.Step();
        if (!exhibit.ComesToRest)
            return;

        // Nothing is allocated by a screen at rest. The collector may book some of its own on one round, never on all.
        using var surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
        test.Run(3);
        var fewest = long.MaxValue;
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
