using System.Numerics;
using System.Reflection;
using SkiaSharp;

namespace Orvane.Tests;

public sealed class MemoryRendererTests
{
    private static readonly Screen Small = new(Screen.Width / 2, Screen.Height / 2);

    /// <summary>If this fails, the graphic's Appearance lacks the property.</summary>
    [Fact]
    public void Changing_any_property_of_a_graphic_draws_it_again()
    {
        using var test = TestGame.Empty();
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var sprite = test.Game.Library.Load<Sprite>("icons/coin");
        var picture = Add<Picture>(canvas, new(150, 100), new(0, 300));
        picture.Sprite = sprite;
        var gauge = Add<Picture>(canvas, new(150, 100), new(0, 150));
        (gauge.Sprite, gauge.Fill) = (sprite, 0.4f);
        var text = Add<Text>(canvas, new(150, 100), Vector2.Zero);
        (text.Font, text.Content) = (test.Game.Library.Load<Font>("Bold"), "<b>ねこ</b>の島へようこそ\nようこそ");
        (text.Outline, text.Shadow) = (new Color(1, 0, 0), new Color(0, 0, 1));
        var spotlight = Add<Spotlight>(canvas, new(150, 100), new(0, -150));
        var world = new GameObject("world") { LocalPosition = new(0, -3, 0) }.Add<WorldPicture>();
        world.Sprite = sprite;

        using var screen = new Memory();
        screen.Draw(test.Game);
        foreach (var graphic in new Graphic[] { picture, gauge, text, spotlight, world })
        {
            foreach (var property in graphic.GetType().GetProperties().Where(property => property.SetMethod is { IsPublic: true }))
            {
                var value = property.GetValue(graphic);
                foreach (var next in new[] { Other(value), value })
                {
                    property.SetValue(graphic, next);
                    using var whole = new Memory();
                    Assert.True(
                        screen.Draw(test.Game).SequenceEqual(whole.Draw(test.Game)), $"{graphic.GetType().Name}.{property.Name} = {next}");
                }
            }
        }
    }

    [Fact]
    public void Only_tiles_that_have_changed_are_drawn_again()
    {
        using var test = TestGame.Empty();
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var still = Add<Picture>(canvas, new(100, 100), new(-200, 0));
        var moving = Add<Picture>(canvas, new(100, 100), new(200, 0));
        (still.Color, moving.Color) = (new Color(1, 0, 0), new Color(0, 1, 0));

        using var screen = new Memory();
        screen.Draw(test.Game);
        screen.Pixels.Erase(SKColors.Blue);
        moving.Object.LocalPosition = new(200, 10, 0);
        screen.Draw(test.Game);
        var middle = Small.PixelHeight / 2;
        Assert.Equal((SKColors.Blue, SKColors.Lime), (screen.Pixels.GetPixel(60, middle), screen.Pixels.GetPixel(260, middle)));
    }

    /// <summary>Both have the same age and settings, but their particles fly elsewhere.</summary>
    [Fact]
    public void A_particle_effect_replaces_another_one_at_the_same_place()
    {
        using var test = TestGame.Empty();
        new GameObject("camera").Add<Camera>();
        using var screen = new Memory();
        for (var i = 0; i < 2; i++)
        {
            var effect = new GameObject("effect") { ActiveSelf = false };
            var particles = effect.Add<ParticleSystem>();
            (particles.Sprites, particles.Burst, particles.Distance) = ([test.Game.Library.Load<Sprite>("icons/coin")], 3, new(1, 3));
            effect.ActiveSelf = true;
            using var whole = new Memory();
            Assert.True(screen.Draw(test.Game).SequenceEqual(whole.Draw(test.Game)));
            effect.Destroy();
        }
    }

    [Fact]
    public void The_redraw_check_names_a_graphic_that_has_changed_without_reporting_it()
    {
        using var test = TestGame.Empty();
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var text = Add<Text>(canvas, new(150, 100), Vector2.Zero);
        (text.Font, text.Content) = (test.Game.Library.Load<Font>("Bold"), "ねこ");
        using var check = new RedrawCheck();
        Assert.Null(check.Run(test.Game));
        text.Content = "こね";
        Assert.Null(check.Run(test.Game));

        var paint = (SKPaint)typeof(Text).GetField("_fill", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(text)!;
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, 8);
        Assert.Contains("Text of Text", check.Run(test.Game), StringComparison.Ordinal);
    }

    private static T Add<T>(GameObject parent, Vector2 size, Vector2 position) where T : Component, new()
    {
        var added = new GameObject(typeof(T).Name, parent) { LocalPosition = new(position, 0) };
        added.Add<Rectangle>().Size = size;
        return added.Add<T>();
    }

    private static object? Other(object? value) => value switch
    {
        bool flag => !flag,
        float number => number == 0 ? 0.5f : number / 2,
        Vector2 pair => pair + new Vector2(0.2f),
        Color => new Color(0.2f, 0.6f, 0.9f),
        string => "ほかの文",
        Alignment => Alignment.BottomRight,
        FillFrom => FillFrom.Clock,
        _ => value,
    };

    private sealed class Memory : IDisposable
    {
        private readonly MemoryRenderer _renderer;

        public Memory() => _renderer = new MemoryRenderer(Small, Pixels.ColorType, Pixels.GetPixels(), Pixels.RowBytes);

        public SKBitmap Pixels { get; } = new(Small.PixelWidth, Small.PixelHeight);

        public ReadOnlySpan<byte> Draw(Game game)
        {
            _renderer.Draw(game);
            return Pixels.GetPixelSpan();
        }

        public void Dispose()
        {
            _renderer.Dispose();
            Pixels.Dispose();
        }
    }
}
