/*
 * Tests the small interface animations by stepping frames and sampling scale, colour or callbacks.
 * The game runs at 60 frames a second, so a time in seconds times 60 is a frame number. Peaks and
 * end values are compared with a small tolerance, since a frame seldom hits the exact moment.
 * Button builds the pressable object for the first test; the others set up their own objects.
 */
using System.Numerics;

namespace Orvane.Tests;

public sealed class UiAnimationTests
{
    [Theory]
    [InlineData(0.05, false, 0.1)]
    [InlineData(1, false, 1)]
    [InlineData(0.5, true, 0)]
    public void A_button_springs_back_after_the_minimum_press_time(double held, bool slidesOff, double springsAt)
    {
        using var test = TestGame.Empty();
        // Game time stands still here, so the button's animation must run on unscaled time, as in
        // a paused game.
        test.Game.Time.Scale = 0;
        var button = Button(test);
        var scales = new List<float>();
        test.Game.Input.Down(0, new(320, 568));
        for (var i = 0; i < 90; i++)
        {
            if (i == (int)Math.Round(held * 60))
            {
                if (slidesOff)
                    test.Game.Input.Move(0, new(10, 10));
                else
                    test.Game.Input.Up(0, new(320, 568));
            }
            test.Step();
            // The button's own scale is 2. Dividing by it gives the factor of the animation and
            // shows that it works relative to that scale instead of overwriting it.
            scales.Add(button.LocalScale.X / 2);
        }
        Assert.Equal(0.95f, scales.Min(), 3);
        Assert.Equal(1, scales[^1], 3);
        var top = scales.FindIndex(scale => scale > 1.039f);
        // The upper peak comes about 0.06 seconds after the release takes effect. A tap of 0.05
        // seconds is drawn out to 0.1, so its peak is due at 0.16 * 60, about frame 10. A finger
        // that slides off causes no overshoot, hence the -1.
        Assert.Equal(slidesOff ? -1 : (int)Math.Round((springsAt + 0.06) * 60), top, tolerance: 2);
    }

    [Fact]
    public void A_badge_pulses_in_pairs()
    {
        using var test = TestGame.Empty();
        var badge = new GameObject("badge");
        badge.Add<BadgeAnimation>();
        var beats = new List<double>();
        for (var before = 1f; test.Game.Time.Game < 4; before = badge.LocalScale.X)
        {
            test.Step();
            // A beat is the frame in which the scale rises past 1.04. Comparing with the frame
            // before counts each rise once.
            if (before <= 1.04f && badge.LocalScale.X > 1.04f)
                beats.Add(test.Game.Time.Game);
        }
        // True marks a gap of more than 0.6 seconds, so the expected series is a short gap within
        // a pair, then a long one between pairs.
        var gaps = beats.Zip(beats.Skip(1), (first, second) => second - first > 0.6).Take(4);
        Assert.Equal([false, true, false, true], gaps);
    }

    [Fact]
    public void Canvas_children_bounce_unless_tagged_NoUIAnimation()
    {
        using var test = TestGame.Empty();
        // The canvas stays off until its children and the animation are in place, so that
        // switching it on starts the bounce with both children present.
        var canvas = new GameObject("canvas") { ActiveSelf = false };
        var (body, still) = (new GameObject("body", canvas), new GameObject("still", canvas) { Tag = "NoUIAnimation" });
        body.Add<Rectangle>();
        still.Add<Rectangle>();
        canvas.Add<DialogCanvasAnimation>();
        canvas.ActiveSelf = true;
        var sizes = new List<float>();
        for (var i = 0; i < 12; i++)
        {
            test.Step();
            sizes.Add(body.LocalScale.X);
            Assert.Equal(1, still.LocalScale.X);
        }
        Assert.Equal(1.04f, sizes.Max(), 3);
        Assert.Equal(1, sizes[^1]);
    }

    [Fact]
    public void A_screen_fade_goes_out_and_in_then_destroys_itself()
    {
        using var content = TestContent.Of(("templates/Fade.xml", """
            <Template view="FadeScreen"><Object><Picture id="_image" size="640,1136"/></Object></Template>
            """));
        using var test = TestGame.With(content);
        var fade = test.Open("Fade").Get<FadeScreen>()!;
        var image = fade.Object.Find("_image")!;
        var log = new List<(string, double)>();
        // The callback for the end comes first among the arguments and the one for full darkness
        // second, but they run the other way round, at 1 and 0.5 seconds.
        fade.Play(
            0.5f,
            () => log.Add(("clear", Math.Round(test.Game.Time.Game, 1))),
            () => log.Add(("dark", Math.Round(test.Game.Time.Game, 1))),
            Color.Black);
        Assert.False(image.IsActive);
        test.Run(0.4);
        var color = image.Get<Picture>()!.Color;
        // Setting alpha to 1 compares the colour alone; how far the fade has come is checked
        // separately.
        Assert.Equal(Color.Black, color.WithAlpha(1));
        Assert.Equal(0.4f, color.A, 2);
        test.Run(0.7);
        Assert.Equal([("dark", 0.5), ("clear", 1)], log);
        Assert.False(fade.IsAlive());
    }

    [Fact]
    public void A_ping_pong_blink_reverses_and_a_single_run_disables_itself()
    {
        using var test = TestGame.Empty();
        var picture = new GameObject("picture").Add<Picture>();
        var blink = picture.Object.Add<BlinkImage>();
        (blink.duration, blink.playStyle) = (0.2f, PLAY_STYLE.PingPong);
        blink.Play();
        test.Run(0.05);
        Assert.Equal(0.25f, picture.Color.A, 2);
        test.Run(0.2);
        // After 0.25 seconds of a 0.2 second blink, 1.25 runs have passed. The second run goes
        // backwards, so alpha is 1 - 0.25 = 0.75.
        Assert.Equal(0.75f, picture.Color.A, 2);

        var scaling = picture.Object.Add<ScalingImage>();
        var ends = 0;
        scaling.Finished.Add(() => ends++);
        (scaling.toScale, scaling.fromScale) = (1.2f, 0.5f);
        scaling.Play();
        test.Step(3);
        // Once finished, the scale is 1, neither fromScale nor toScale, and the component has
        // turned itself off.
        Assert.Equal((1, 1, false), (picture.Object.LocalScale.X, ends, scaling.IsEnabled));
    }

    private static GameObject Button(TestGame test)
    {
        var view = new GameObject("view");
        // With the camera as high as the screen, one unit is one pixel. The button then covers 200
        // pixels around the middle, so (320, 568) hits it and (10, 10) does not.
        view.Add<Camera>().Height = Orvane.Engine.Screen.Height;
        var button = new GameObject("button", view) { LocalScale = new Vector3(2) };
        button.Add<Rectangle>().Size = new(100, 100);
        button.Add<Picture>();
        button.Add<Button>();
        button.Add<ButtonAnimation>();
        test.Step();
        return button;
    }
}
