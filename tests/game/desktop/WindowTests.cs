/*
 * Checks the first window size: scale 2 doubles 640 x 1136, a usable height of 1000 shrinks that
 * to 518 x 920 in proportion, and scale 0 counts as 1.
 */
using Orvane.Desktop;

namespace Orvane.Tests;

public sealed class WindowTests
{
    [Theory]
    [InlineData(1f, 2000, 640, 1136)]
    [InlineData(2f, 3000, 1280, 2272)]
    [InlineData(2f, 1000, 518, 920)]
    [InlineData(0f, 2000, 640, 1136)]
    [InlineData(0f, null, 640, 1136)]
    public void The_window_opens_at_its_ordinary_size_unless_the_display_enlarges_or_is_too_low(
        float scale, int? usableHeight, int width, int height) =>
        Assert.Equal((width, height), Window.FirstSize(scale, usableHeight));
}
