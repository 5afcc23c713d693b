using SkiaSharp;

namespace Orvane.Tests;

public sealed class SpritePlayerTests
{
    [Fact]
    public void Events_fire_once_per_loop_and_in_order_at_any_frame_length()
    {
        using var test = TestGame.Empty();
        var player = Make(test);
        var events = new List<string>();
        player.EventPassed = events.Add;
        player.Ended = () => events.Add("end");
        player.Play("special", times: 2);
        test.Run(0.1);
        Assert.Empty(events);
        test.Game.Step(0.1);
        player.Clock = Clock.Real;
        test.Game.Step(3);
        Assert.Equal(["charge", "yawn", "action", "charge"], events);
        test.Run(5);
        Assert.Equal(["charge", "yawn", "action", "charge", "yawn", "action", "end"], events);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void A_motion_ends_after_its_length_and_the_end_callback_can_start_another()
    {
        using var test = TestGame.Empty();
        var player = Make(test);
        player.Ended = () => player.Play("idle");
        player.Play("attack", times: 1);
        test.Run(31 / 30.0);
        Assert.Equal(player.IndexOf("attack"), player.Current);
        Assert.False(player.Play("fly"));
        test.Run(1 / 30.0);
        Assert.Equal((player.IndexOf("idle"), 0, 59), (player.Current, player.FirstFrame, player.LastFrame));
        test.Run(10.5);
        player.Play("idle");
        Assert.Equal(15, player.Frame, 3);
    }

    [Fact]
    public void A_loop_restarts_at_its_label_and_a_frame_range_at_its_first_frame()
    {
        using var test = TestGame.Empty();
        var player = Make(test);
        player.Play("sleep");
        test.Run((156 + 10) / 30.0);
        Assert.Equal(76, player.Frame, 3);

        player.Play(player.IndexOf("attack"), labelStart: "strike", offsetStart: -2, rate: 2);
        Assert.Equal((7, 31), (player.FirstFrame, player.LastFrame));
        test.Run(15 / 30.0);
        Assert.Equal(12, player.Frame, 3);
    }

    [Fact]
    public void Parts_carry_objects_and_can_be_hidden()
    {
        using var test = TestGame.Empty();
        var player = Make(test);
        player.Object.LocalPosition = new(100, 0, 0);
        var arm = player.Part("body/arm_r")!;
        var child = new GameObject("bell", arm.Object);
        test.Step();
        Assert.Equal(new(117, 36, 0), child.Position);
        Assert.Null(player.Part("head/arm_r"));

        player.Part("body")!.IsHidden = true;
        player.Play("sleep");
        test.Step();
        Assert.False(child.IsActive);
        Assert.True(player.Part("shade")!.Object.IsActive);
    }

    [Fact]
    public void Parts_move_smoothly_across_motion_changes_and_loops()
    {
        using var test = TestGame.Empty();
        foreach (var skin in new[] { "unit_001", "enemy_001", "enemy_004", "enemy_005" })
        {
            var player = test.Open(skin).Get<SpritePlayer>()!;
            foreach (var motion in new[] { "idle", "sleep", "walk", "idle" })
            {
                player.Play(motion);
                var before = Places(player);
                for (var i = 0; i < 240; i++)
                {
                    test.Step();
                    var after = Places(player);
                    var farthest = before.Zip(after).Max(pair => (pair.First - pair.Second).Length());
                    Assert.True(farthest < 12, $"{skin} jerks by {farthest} at frame {player.Frame} of {motion}.");
                    before = after;
                }
            }
        }

        static System.Numerics.Vector3[] Places(SpritePlayer player) =>
            [.. Enumerable.Range(0, 8).Select(part => player.Part(part).Object.LocalPosition)];
    }

    [Fact]
    public void An_outline_surrounds_the_character_and_leaves_its_inside_free()
    {
        using var test = TestGame.Empty();
        new GameObject("camera").Add<Camera>().Height = Screen.Height;
        var player = Make(test);
        var outline = new GameObject("outline") { LocalPosition = new(0, 0, 1) }.Add<SpriteOutline>();
        (outline.Player, outline.Width, outline.Color) = (player, 6, new Color(1, 0, 0));
        test.Step();
        using var picture = SKBitmap.Decode(test.Game.Drawing.CapturePng());
        // Across the head, 60 units above the feet.
        var row = Enumerable.Range(0, picture.Width).Select(x => picture.GetPixel(x, picture.Height / 2 - 60)).ToList();
        Assert.InRange(row.Count(color => color == SKColors.Red), 8, 16);
        Assert.NotEqual(SKColors.Red, row[picture.Width / 2]);
    }

    private static SpritePlayer Make(TestGame test) => test.Open("unit_001").Get<SpritePlayer>()!;
}
