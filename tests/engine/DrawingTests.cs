/*
 * Checks rendering by its pixels: each test builds a camera and a canvas, in code or from a
 * template, captures the frame as a PNG, decodes it and compares colours at chosen points. At one
 * pixel per point the capture is 640 by 1136, so the canvas centre is at (320, 568). Pixel rows
 * count downwards while object positions count upwards, which is why the tests subtract heights
 * from 568. Black means that nothing was drawn there.
 */
using SkiaSharp;

namespace Orvane.Tests;

public sealed class DrawingTests
{
    [Fact]
    public void A_damaged_sprite_is_logged_by_name_and_the_others_are_still_drawn()
    {
        // The first 60 bytes keep the PNG signature and header but not the whole image, so the
        // size is readable while the pixels are not.
        using var whole =
            new Package([KeyValuePair.Create("pictures/good.png", Png()), KeyValuePair.Create("pictures/bad.png", Png()[..60])]);
        using var test = TestGame.With(whole);
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var bad = Show("bad", 100);
        bad.Fill = 0.1f;
        Show("good", 640);

        using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng());
        // The good sprite spans the full 640 points, while the bad one would reach only from 270
        // to 370, so this pixel shows the good one alone.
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

    /// <summary>
    /// The mask reaches 100 points from the centre each way. The turned bar covers heights 0 to
    /// 300, so it is partly inside although its own centre, at 150, is not.
    /// </summary>
    [Fact]
    public void Culling_keeps_graphics_that_extend_into_the_mask()
    {
        using var test = TestGame.Empty();
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var window = new GameObject("window", canvas);
        window.Add<Rectangle>().Size = new(200);
        window.Add<Mask>();

        // Unrotated, this rectangle would be outside the mask.
        var bar = new GameObject("bar", window) { LocalPosition = new(0, 150, 0), LocalAngle = 90 }.Add<Picture>();
        bar.Object.Rectangle!.Size = new(300, 20);
        bar.Color = new Color(1, 0, 0);
        // This text overflows its rectangle into the mask.
        var text = new GameObject("text", window) { LocalPosition = new(-300, -50, 0) }.Add<Text>();
        text.Font = test.Game.Library.Load<Font>("Bold");
        (text.TextSize, text.Content, text.Color) = (40, new string('■', 20), new Color(0, 1, 0));

        using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng());
        Assert.Equal(SKColors.Red, picture.GetPixel(320, 568 - 50));
        // This point lies on the bar but 50 points above the mask's edge, so the mask must still
        // clip what culling kept.
        Assert.Equal(SKColors.Black, picture.GetPixel(320, 568 - 150));
        // Scans the mask's width from 230 to 409, because a single point could fall into a gap
        // between two letters.
        Assert.Contains(SKColors.Lime, Enumerable.Range(-90, 180).Select(x => picture.GetPixel(320 + x, 568 + 50)));
    }

    [Fact]
    public void An_outline_is_drawn_around_the_letters()
    {
        using var test = TestGame.Empty();
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var text = new GameObject("text", canvas).Add<Text>();
        text.Font = test.Game.Library.Load<Font>("Bold");
        (text.TextSize, text.Content, text.Color) = (60, "■", new Color(0, 1, 0));
        (text.Outline, text.OutlineWidth) = (new Color(1, 0, 0), 10);

        using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng());
        var row = Enumerable.Range(220, 200).Select(x => picture.GetPixel(x, 568)).ToArray();
        // Counts the pure red pixels on both sides of the letter together. A width of 10 gives
        // about 10 in total, and the range allows for blended edges; 10 on each side would give 20
        // and fail.
        Assert.InRange(row.Count(pixel => pixel == SKColors.Red), 6, 14);
        Assert.Contains(SKColors.Lime, row);
    }

    /// <summary>
    /// The picture spans 120 to 520, and the two samples at 360 and 380 lie on either side of 370.
    /// Keeping the aspect shrinks the square sprite to 100 by 100, which ends at 370; a fill of
    /// 0.625 covers 250 of 400 points, which also ends at 370. For the grey case, red's weight of
    /// 0.299 gives 76, or 4c in hexadecimal. An explicitly empty sprite draws nothing, even with a
    /// colour.
    /// </summary>
    [Theory]
    [InlineData("", "#000", "#000")]
    [InlineData("color='leaf'", "#0f0", "#0f0")]
    [InlineData("color='leaf' sprite=''", "#000", "#000")]
    [InlineData("isSolid='true'", "#fff", "#fff")]
    [InlineData("sprite='square'", "#f00", "#f00")]
    [InlineData("sprite='square' keepsAspect='true'", "#f00", "#000")]
    [InlineData("sprite='square' monochro='1'", "#4c4c4c", "#4c4c4c")]
    [InlineData("sprite='square' fill='0.625'", "#f00", "#000")]
    [InlineData("sprite='sliced' fill='0.625'", "#f00", "#000")]
    public void A_wide_picture_draws_its_sprite_its_colour_or_nothing(string attributes, string middle, string side)
    {
        using var sprites = new Package([
            KeyValuePair.Create("pictures/square.png", Png()),
            KeyValuePair.Create("pictures/sliced.png", Png()), KeyValuePair.Create("pictures/sliced.slice", "5 5 5 5"u8.ToArray()),
        ]);
        using var content = TestContent.Of(
            ("styles/colors.xml", "<Styles><Color name='leaf' value='#0f0'/></Styles>"),
            ("templates/a.xml", $"<Template><Object><Camera/><Canvas><Picture size='400,100' {attributes}/></Canvas></Object></Template>"));
        using var test = TestGame.With(content);
        test.Game.Library.Add(sprites);
        test.Open("a");
        using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng());
        Assert.Equal((SKColor.Parse(middle), SKColor.Parse(side)), (picture.GetPixel(360, 568), picture.GetPixel(380, 568)));
    }

    /// <summary>
    /// A blue sprite lies over a full-screen red picture. Only the first case covers the screen
    /// opaquely; in the others red must show at the upper corner, so the renderer may not skip it.
    /// For example, keeping the aspect leaves a 640 by 640 square that starts at row 248, and a
    /// height of 1000 starts at row 68.
    /// </summary>
    [Theory]
    [InlineData("", "#00f")]
    [InlineData("color='#ffffff00'", "#f00")]
    [InlineData("fill='0.5' fillFrom='bottom'", "#f00")]
    [InlineData("keepsAspect='true'", "#f00")]
    [InlineData("angle='45'", "#f00")]
    [InlineData("size='640,1000'", "#f00")]
    public void What_is_behind_a_backdrop_is_drawn_unless_the_backdrop_hides_it(string attributes, string upperEdge)
    {
        using var sprites = new Package([KeyValuePair.Create("pictures/square.png", Png(40, SKColors.Blue))]);
        // The default size is left out when the case brings its own, since XML forbids the same
        // attribute twice.
        using var content = TestContent.Of(("templates/a.xml",
            $"<Template><Object><Camera/><Canvas><Picture size='640,1136' color='#f00'/>"
            + $"<Picture sprite='square' {(attributes.Contains("size", StringComparison.Ordinal) ? "" : "size='640,1136'")} {attributes}/>"
            + "</Canvas></Object></Template>"));
        using var test = TestGame.With(content);
        test.Game.Library.Add(sprites);
        test.Open("a");
        using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng());
        Assert.Equal(SKColor.Parse(upperEdge), picture.GetPixel(5, 5));
    }

    /// <summary>
    /// The full sprite is 40 pixels wide and red, its half-size copy 20 pixels and blue, so the
    /// colour tells which was used. At two pixels per point, 20 points need 40 pixels and the copy
    /// would be enlarged. In the last case one side that is too long is enough to rule it out.
    /// </summary>
    [Theory]
    [InlineData("20,20", 1, "#00f")]
    [InlineData("20,20", 2, "#f00")]
    [InlineData("20,40", 1, "#f00")]
    public void The_half_size_copy_is_drawn_unless_it_would_be_enlarged(string size, float pixelsPerPoint, string color)
    {
        using var sprites = new Package(
            [KeyValuePair.Create("pictures/square.png", Png()), KeyValuePair.Create("pictures/square.half", Png(20, SKColors.Blue))]);
        using var content = TestContent.Of(("templates/a.xml",
            $"<Template><Object><Camera/><Canvas><Picture size='{size}' sprite='square'/></Canvas></Object></Template>"));
        using var test = TestGame.With(content);
        test.Game.Library.Add(sprites);
        test.Open("a");
        using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng(pixelsPerPoint));
        // The centre comes from the decoded size because the capture grows with the pixels per
        // point.
        Assert.Equal(SKColor.Parse(color), picture.GetPixel(picture.Width / 2, picture.Height / 2));
    }

    /// <summary>
    /// Encodes a square of one flat colour, so that scaling doesn't change the colour the tests
    /// compare.
    /// </summary>
    private static byte[] Png(int size = 40, SKColor? color = null)
    {
        using var bitmap = new SKBitmap(size, size);
        bitmap.Erase(color ?? SKColors.Red);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
