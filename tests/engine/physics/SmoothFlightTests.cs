using SkiaSharp;

namespace Orvane.Tests;

public sealed class SmoothFlightTests
{
    [Fact]
    public void Rendering_interpolates_bodies_between_physics_steps()
    {
        using var test = PhysicsScene.Create();
        new GameObject("camera").Add<Camera>();
        var body = PhysicsScene.Ball(new(-2, 0), velocity: new(6, 0));
        body.Object.Add<Picture>().IsSolid = true;
        body.Object.Rectangle!.Size = new(0.3f, 0.3f);
        test.Step(5);

        var places = new List<double>();
        for (var i = 0; i < 12; i++)
        {
            test.Step();
            var before = body.Position;
            places.Add(MiddleOfWhite(test.Game.Drawing.CapturePng()));
            Assert.Equal(before, body.Position);
        }
        // 6 units per second are 11.36 points per frame.
        Assert.All(places.Zip(places.Skip(1)), pair => Assert.Equal(11.36, pair.Second - pair.First, 1.0));
    }

    private static double MiddleOfWhite(byte[] png)
    {
        using var picture = SKBitmap.Decode(png);
        var row = Enumerable.Range(0, picture.Width).Where(x => picture.GetPixel(x, picture.Height / 2).Red > 128).ToArray();
        return row.Average();
    }
}
