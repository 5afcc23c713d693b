using SkiaSharp;

namespace Orvane.Tests;

public sealed class DrawingTests
{
    [Fact]
    public void A_damaged_picture_is_named_and_spoils_nothing_else()
    {
        using var whole = new Package([KeyValuePair.Create("pictures/good.png", Png()), KeyValuePair.Create("pictures/bad.png", Png()[..60])]);
        using var test = TestGame.With(whole);
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var bad = Show("bad", 100);
        bad.Fill = 0.1f;
        Show("good", 640);

        using var picture = SKBitmap.Decode(test.Game.Drawing.Photograph());
        Assert.Equal(SKColors.Red, picture.GetPixel(500, 568));
        Assert.Contains("\"bad\"", Assert.Single(test.Errors), StringComparison.Ordinal);
        test.Errors.Clear();

        Picture Show(string name, float size)
        {
            var shown = new GameObject(name, canvas).Add<Picture>();
            shown.Sprite = test.Game.Library.Load<Sprite>(name);
            shown.Object.Rectangle!.Size = new(size);
            return shown;
        }
    }

    private static byte[] Png()
    {
        using var bitmap = new SKBitmap(40, 40);
        bitmap.Erase(SKColors.Red);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
