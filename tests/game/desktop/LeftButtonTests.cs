using System.Numerics;
using Orvane.Desktop;

namespace Orvane.Tests;

public sealed class LeftButtonTests
{
    private static readonly Vector2 Start = new(320, 568);

    /// <summary>In each row, "d" and "u" are the button's events and "|" separates the frames.</summary>
    [Theory]
    [InlineData("du", 1)]
    [InlineData("dudu", 1)]
    [InlineData("d|udu", 1)]
    [InlineData("du|du", 1)]
    [InlineData("dud|u", 1)]
    [InlineData("d|u|d|u", 2)]
    public void A_click_that_the_window_manager_repeats_counts_once(string events, int clicks)
    {
        using var test = TestGame.Empty();
        var canvas = new GameObject("Canvas");
        canvas.Add<Camera>();
        canvas.Add<Canvas>();
        canvas.Add<Picture>().TakesTouches = true;
        var count = 0;
        canvas.Add<Button>().Press.Add(() => count++);
        test.Step();

        var button = new LeftButton();
        foreach (var frame in $"{events}||".Split('|'))
        {
            foreach (var kind in frame)
            {
                if (kind == 'd')
                    button.Down(Start, test.Game.Input);
                else
                    button.Up(Start);
            }
            button.EndFrame(test.Game.Input);
            test.Step();
        }
        Assert.Equal(clicks, count);
    }

    [Fact]
    public void A_quick_pull_that_begins_with_a_repeated_click_is_one_touch()
    {
        using var test = TestGame.Empty();
        var (input, button) = (test.Game.Input, new LeftButton());
        var end = Start - new Vector2(0, 100);
        button.Down(Start, input);
        button.Up(Start);
        button.Down(Start, input);
        input.Move(0, end);
        button.Up(end);
        button.EndFrame(input);
        test.Step();
        Assert.Equal((true, false, end), (input.WentDown, input.WentUp, input.Position));
        button.EndFrame(input);
        test.Step();
        Assert.Equal((false, true, end), (input.WentDown, input.WentUp, input.Position));
    }
}
