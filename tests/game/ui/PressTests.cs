/*
 * Tests long, repeated and two-finger presses with simulated touches on plain pictures. Icon
 * builds the scene on demand, then each test adds the component it needs, subscribes a counter and
 * holds, drags or moves fingers through the test game. The counts after holds of different lengths
 * pin down the delays.
 */
using System.Numerics;

namespace Orvane.Tests;

public sealed class PressTests
{
    [Fact]
    public void A_long_press_fires_once_while_the_finger_is_still_down()
    {
        using var test = TestGame.Empty();
        var icon = Icon(test, 0).Object.Add<LongPress>();
        var fired = 0;
        icon.onLongPress.Add(() => fired++);
        // The delay lies between this hold and the next: 0.15 seconds must not fire, 0.25 must.
        test.Act(test.Hand.Hold("icon0", 0.15));
        Assert.Equal(0, fired);
        test.Act(test.Hand.Hold("icon0", 0.25));
        Assert.Equal(1, fired);
    }

    [Fact]
    public void Destroying_a_held_icon_does_not_block_other_long_presses()
    {
        using var test = TestGame.Empty();
        var (gone, other) = (Icon(test, 0).Object, Icon(test, 1).Object.Add<LongPress>());
        gone.Add<LongPress>();
        test.Game.Input.Down(0, gone.Rectangle!.ToScreen(Vector2.Zero));
        test.Step();
        Assert.True(LongPress.PressedAnyIcon);
        // The icon goes while its finger is still down, so it never sees a release. PressedAnyIcon
        // is shared by the icons and would block the second one if it stayed set.
        gone.Destroy();
        test.Step();

        var fired = 0;
        other.onLongPress.Add(() => fired++);
        test.Act(test.Hand.Hold("icon1", 0.25));
        Assert.Equal(1, fired);
    }

    [Fact]
    public void A_repeat_press_fires_until_its_button_is_disabled()
    {
        using var test = TestGame.Empty();
        var button = Icon(test, 0).Object.Add<Button>();
        var repeat = button.Object.Add<RepeatPress>();
        var count = 0;
        repeat.onPress.Add(() =>
        {
            count++;
            // Counts 1 to 5 leave the button on and the sixth turns it off from within the
            // callback, so the three-second hold adds only two presses to the four before.
            button.IsInteractable = count < 6;
        });
        test.Act(test.Hand.Hold("icon0", 0.7));
        Assert.Equal(1, count);
        test.Act(test.Hand.Hold("icon0", 1));
        Assert.Equal(4, count);
        test.Act(test.Hand.Hold("icon0", 3));
        Assert.Equal(6, count);
    }

    [Fact]
    public void Two_fingers_pinch_and_an_earlier_tap_is_not_counted_as_a_finger()
    {
        using var test = TestGame.Empty();
        var map = Icon(test, 0).Object;
        var handler = map.Add<PinchHandler>();
        var pinch = map.Add<Pinch>();
        test.Tap("icon0");
        Assert.Equal(0, pinch.FingersCount);
        test.Drag(new(320, 568), new(340, 568));
        Assert.True(handler.Drags > 0);
        Assert.Equal(0, handler.Spread);

        test.Game.Input.Down(0, new(320, 568));
        test.Game.Input.Down(1, new(340, 568));
        test.Game.Input.Move(1, new(360, 568));
        test.Game.Input.Move(1, new(370, 568));
        test.Step();
        // The fingers start 20 apart and end 50 apart. The handler adds up the changes, so two
        // moves within one frame must still give 30.
        Assert.Equal(30, handler.Spread, 3);
    }

    private static Picture Icon(TestGame test, int number)
    {
        // The first icon creates the camera and canvas, later ones reuse them. Icons are 100 wide
        // and 200 apart, so they never overlap, and icon0 sits in the middle of the screen.
        if (test.Game.Scene.Find<Canvas>() is not { } canvas)
        {
            new GameObject("camera").Add<Camera>();
            canvas = new GameObject("canvas").Add<Canvas>();
        }
        var icon = new GameObject($"icon{number}", canvas.Object) { LocalPosition = new(0, number * 200, 0) }.Add<Picture>();
        icon.TakesTouches = true;
        icon.Object.Rectangle!.Size = new(100);
        return icon;
    }

    private sealed class PinchHandler : Component, IPinchHandler
    {
        public int Drags { get; private set; }
        public float Spread { get; private set; }

        public void OnPinch(PinchEventData pinch) => Spread += pinch.DeltaFingerDistance;
        public void OnDrag(PointerEvent pointer) => Drags++;
    }
}
