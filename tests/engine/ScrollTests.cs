namespace Orvane.Tests;

public sealed class ScrollTests
{
    [Fact]
    public void A_list_follows_a_drag_coasts_and_stays_within_its_ends()
    {
        using var test = TestGame.Empty();
        var scroll = MakeList(test, rows: 20);
        Assert.Equal(1, scroll.NormalizedPosition);

        test.Drag(new(320, 500), new(320, 700));
        Assert.InRange(Top(scroll), 190, 210);
        Assert.True(scroll.Velocity > 500);
        test.Run(3);
        Assert.Equal(0, scroll.Velocity);
        Assert.InRange(Top(scroll), 300, 1500);

        test.Drag(new(320, 700), new(320, 100), seconds: 0.05);
        test.Drag(new(320, 700), new(320, 100), seconds: 0.05);
        test.Run(3);
        Assert.Equal(1, scroll.NormalizedPosition, 3);
    }

    [Fact]
    public void Neither_a_scroll_nor_the_press_that_stops_it_presses_a_button()
    {
        using var test = TestGame.Empty();
        var scroll = MakeList(test, rows: 20);
        var presses = 0;
        foreach (var button in scroll.Object.AllInChildren<Button>())
            button.Press.Add(() => presses++);
        test.Drag(new(320, 568), new(320, 590));
        Catch();
        test.Game.Input.Wheel(new(320, 568), -5);
        test.Step();
        Catch();

        void Catch()
        {
            presses = 0;
            test.Tap("row5");
            var caughtAt = Top(scroll);
            test.Run(1);
            Assert.Equal((caughtAt, 0), (Top(scroll), presses));
            test.Tap("row5");
            Assert.Equal(1, presses);
        }
    }

    [Fact]
    public void A_list_that_has_almost_stopped_can_be_pressed()
    {
        using var test = TestGame.Empty();
        var scroll = MakeList(test, rows: 20);
        var presses = 0;
        scroll.Object.AllInChildren<Button>()[5].Press.Add(() => presses++);
        test.Game.Input.Wheel(new(320, 568), -1);
        test.Run(0.15);
        Assert.InRange(Top(scroll), 90, 109);
        test.Tap("row5");
        Assert.Equal(1, presses);
    }

    [Fact]
    public void The_buttons_of_a_disabled_list_can_be_pressed_wherever_it_stands()
    {
        using var test = TestGame.Empty();
        var scroll = MakeList(test, rows: 3);
        var presses = 0;
        scroll.Object.AllInChildren<Button>()[1].Press.Add(() => presses++);
        scroll.IsEnabled = false;
        scroll.Content!.Object.LocalPosition -= new System.Numerics.Vector3(0, 100, 0);
        test.Step();
        test.Tap("row1");
        Assert.Equal(1, presses);
    }

    [Fact]
    public void Short_content_stays_at_the_top_and_the_wheel_scrolls_long_content()
    {
        using var test = TestGame.Empty();
        var scroll = MakeList(test, rows: 2);
        Assert.Equal(0, Top(scroll), 1);
        test.Game.Input.Wheel(new(320, 568), -1);
        test.Run(1);
        Assert.Equal(0, Top(scroll), 1);

        for (var i = 0; i < 10; i++)
            AddRow(scroll.Content!.Object, i);
        test.Step();
        test.Game.Input.Wheel(new(320, 568), -1);
        test.Run(1);
        Assert.Equal(110, Top(scroll), 1);
        scroll.NormalizedPosition = 0;
        test.Run(1);
        Assert.Equal(12 * 100 - 600, Top(scroll), 1);
    }

    /// <summary>How far the list is scrolled from its top.</summary>
    private static float Top(ScrollView scroll) => scroll.Content!.Object.LocalPosition.Y - 300;

    private static ScrollView MakeList(TestGame test, int rows)
    {
        new GameObject("camera").Add<Camera>();
        var canvas = new GameObject("canvas");
        canvas.Add<Canvas>();
        var window = new GameObject("window", canvas);
        window.Add<TouchArea>();
        window.Rectangle!.Size = new(500, 600);
        var scroll = window.Add<ScrollView>();
        var list = new GameObject("list", window);
        list.Add<VerticalLayout>();
        list.Rectangle!.Pivot = new(0.5f, 1);
        list.Rectangle.Fit = Fit.Both;
        for (var i = 0; i < rows; i++)
            AddRow(list, i);
        test.Step();
        return scroll;
    }

    private static void AddRow(GameObject list, int number)
    {
        var row = new GameObject($"row{number}", list);
        row.Add<Picture>();
        row.Rectangle!.Size = new(500, 100);
        row.Add<Button>();
    }
}
