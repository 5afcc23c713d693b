/*
 * Tests the kit's interface parts (pager, tabs, popup, buttons, texts, grids, status bar and
 * sharing) inside a running test game. The cases share no state, because xUnit builds a new
 * instance, and with it a new _test, for each one and disposes it afterwards. A typical case opens
 * an exhibit or a small template added to the game's library, steps some frames, then looks at
 * objects, at texts on screen or at the pixels of a captured picture. A template has to be in the
 * library before Open names it.
 */
using System.Numerics;
using Orvane.Gallery;
using SkiaSharp;

namespace Orvane.Tests;

public sealed class KitTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();

    [Fact]
    public void Pager_and_tab_bar_refill_one_list_whose_rows_keep_their_names()
    {
        var root = Exhibits.Open(new KitList());
        _test.Step(2);
        // Four rows here and two after the next tap make six entries on two pages, which is why
        // the pager then reads 2/2 and its next button is gone.
        Assert.Equal(["Row0", "Row1", "Row2", "Row3"], Rows());
        Assert.False(_test.Hand.Exists("PrevPageBtn"));

        _test.Tap("NextPageBtn");
        Assert.Equal(["Row0", "Row1"], Rows());
        Assert.True(_test.Shows("2/2") && !_test.Hand.Exists("NextPageBtn") && !_test.Shows("なにもありません"));

        _test.Tap("Tab2");
        Assert.Empty(Rows());
        Assert.True(_test.Shows("1/1") && _test.Shows("なにもありません"));

        // The list is looked up anew at each call, always under the same root, so the rows are
        // those present after the latest tap.
        IEnumerable<string> Rows() => root.InChildren<ScrollView>()!.Content!.Object.Children.Select(row => row.Name);
    }

    [Theory]
    [InlineData(nameof(KitList))]
    [InlineData(nameof(KitIcons))]
    [InlineData(nameof(Widgets))]
    public void The_kit_parts_pass_the_layout_check(string name)
    {
        Exhibits.Open(Exhibits.All.Single(exhibit => exhibit.Name == name));
        _test.Run(0.5);
        Assert.Equal("", string.Join('\n', LayoutCheck.Run(_test.Game)));
    }

    [Fact]
    public void A_cat_that_jumps_in_a_popup_stays_behind_the_title()
    {
        _test.Game.Library.Add(TestContent.Of(("templates/Jump.xml", """
            <Template><Object><Camera/><Canvas>
              <Use template="kit/popup"><Picture color="#FF0000" size="60,700"/></Use>
            </Canvas></Object></Template>
            """)));
        _test.Open("Jump");
        _test.Step();
        using var picture = SKBitmap.Decode(_test.Game.Drawing.CapturePng());
        // Picture rows count downwards from the top, so 380 lies above 450. The red strip must be
        // visible at the lower point and covered at the higher one.
        Assert.Equal([true, false], new[] { 450, 380 }.Select(y => picture.GetPixel(320, y) == SKColors.Red));
    }

    /// <summary>A ratio of 3 is the least for large, bold text.</summary>
    [Theory]
    [InlineData("gacha/draw_button", "price")]
    [InlineData("kit/unit_button", "level")]
    public void Texts_on_disabled_buttons_contrast_with_their_background(string button, string label)
    {
        // The label's name becomes part of an attribute, for example price.content. Solid blocks
        // as content make sure that the pixel row read below crosses the text's plain colour.
        _test.Game.Library.Add(TestContent.Of(("templates/Disabled.xml", $"""
            <Template><Object><Camera/><Canvas>
              <Use template="{button}" isInteractable="false" {label}.content="■■■"/>
            </Canvas></Object></Template>
            """)));
        _test.Open("Disabled");
        _test.Step();
        using var picture = SKBitmap.Decode(_test.Game.Drawing.CapturePng());
        var area = new ScreenReader(_test.Game).Texts().Single(text => text.Content == "■■■").Bounds;
        // Reads one row of pixels through the middle of the text. The bounds count upwards from
        // the bottom and the bitmap downwards from the top, so y is subtracted from the height.
        var lights = Enumerable.Range((int)area.Min.X, (int)area.Size.X)
            .Select(x => Luminance(picture.GetPixel(x, picture.Height - (int)area.Center.Y))).ToList();
        // This is the usual contrast ratio of the lightest to the darkest luminance. White on
        // black gives 1.05 / 0.05 = 21, the highest possible value, so only the lower bound of 3
        // can fail.
        Assert.InRange((lights.Max() + 0.05) / (lights.Min() + 0.05), 3, 21);

        static double Luminance(SKColor color) => 0.2126 * Linear(color.Red) + 0.7152 * Linear(color.Green) + 0.0722 * Linear(color.Blue);
        static double Linear(byte part) => Math.Pow(part / 255.0, 2.2);
    }

    /// <summary>The cat is as large and as close to the title as on the result of a draw, where it has the least room.</summary>
    [Theory]
    [InlineData(23)] // the tallest hat
    [InlineData(28)] // the longest tool
    public void A_cat_that_greets_stays_below_the_title(int id)
    {
        _test.Game.Library.Add(TestContent.Of(("templates/Greeting.xml", """
            <Template><Object><Camera/><Canvas><Object name="Cat" at="0,-40" scale="2.2"/></Canvas></Object></Template>
            """)));
        new GameObject("pool").Add<GameObjectPool>();
        PartyHelper.CreateFlipbook(_test.Open("Greeting").FindDescendant("Cat")!, new Party(id));
        // The cat is animated, so a single frame would not do: a pose that reaches the title may
        // come up in any of the 60. Pixels are compared with the corner pixel, which spares the
        // test from knowing the background colour, and the row through the cat proves that
        // something was drawn.
        for (var frame = 0; frame < 60; frame++)
        {
            _test.Step();
            using var picture = SKBitmap.Decode(_test.Game.Drawing.CapturePng());
            // The row at the title's lower edge is empty, the one through the cat is not.
            Assert.Equal([true, false], new[] { 168, 480 }.Select(
                y => Enumerable.Range(0, picture.Width).All(x => picture.GetPixel(x, y) == picture.GetPixel(0, 0))));
        }
    }

    [Fact]
    public void The_pager_falls_back_to_the_last_page_when_its_page_is_gone()
    {
        var pager = _test.Open("kit/pager").Get<Pager>()!;
        // Pages count from 0. Five items in twos make pages 0 to 2; with four items page 2 no
        // longer exists, so Slice goes back to page 1 and returns 3 and 4.
        pager.Slice([1, 2, 3, 4, 5], pageSize: 2);
        pager.SetPage(2);
        Assert.Equal([3, 4], pager.Slice([1, 2, 3, 4], pageSize: 2));
    }

    [Theory]
    [InlineData("a b c", 2, false, "a b c a a")]
    [InlineData("a b c", 2, true, "a b c a b")]
    [InlineData("a b c", 0, true, "    ")]
    [InlineData("", 2, true, "    ")]
    public void Texts_change_at_their_interval_and_an_empty_cycle_shows_nothing(string texts, float interval, bool loop, string expected)
    {
        var label = new GameObject("label").Add<AutoChangeText>();
        _test.Step();
        label.Prepare(texts.Split(' ', StringSplitOptions.RemoveEmptyEntries), interval, loop);
        var shown = new List<string>();
        for (var i = 0; i < 5; i++)
        {
            // The samples fall at 1, 3, 5, 7 and 9 seconds, halfway between the changes at 2, 4, 6
            // and 8. Both runs are back at "a" by 7 seconds; at 9 the looping one shows "b", while
            // the other has stopped at "a".
            _test.Run(i == 0 ? 1 : 2);
            shown.Add(label.Text.Content);
        }
        Assert.Equal(expected, string.Join(' ', shown));
    }

    [Fact]
    public void A_scrolling_grid_gets_blank_space_at_both_ends()
    {
        var vertical = Grid(items: 7, lines: 3, cell: 100);
        GridLayoutGroupUtil.AdjustVerticalScroll(vertical, 220);
        // Seven cells in three columns fill three rows of 100 + 10 each, which is 330, and the 220
        // passed in brings the height to 550. The offset is half of that 220.
        Assert.Equal((550, new Vector2(0, 110)), (vertical.Object.Rectangle!.Height, vertical.Object.Rectangle.Offset));

        var horizontal = Grid(items: 10, lines: 2, cell: 90);
        GridLayoutGroupUtil.AdjustHorizontalScroll(horizontal, 450);
        Assert.Equal(900, horizontal.Object.Rectangle!.Width);

        static GridLayout Grid(int items, int lines, float cell)
        {
            var grid = new GameObject("grid").Add<GridLayout>();
            (grid.Columns, grid.Cell, grid.Spacing) = (lines, new Vector2(cell), new Vector2(10));
            // Three more cells than asked for are added but switched off. If they counted, the
            // vertical grid would have ten cells and a fourth row, and the expected height would
            // be wrong.
            for (var i = 0; i < items + 3; i++)
                new GameObject("cell", grid.Object).ActiveSelf = i < items;
            return grid;
        }
    }

    [Fact]
    public void The_status_bar_sends_a_value_only_when_it_changes()
    {
        var device = new StatusBarDevice();
        // The device is replaced before the bar exists, so the record holds what the bar sends
        // from its creation on. That includes 1024, which the test itself never passes.
        _test.Game.Device = device;
        var bar = new GameObject("bar").Add<Statusbar>();
        bar.SetFlags(2304);
        bar.SetFlags(256);
        Assert.Equal([1024, 2304, 256], device.Sent);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_capture_is_posted_once_after_it_is_written_or_without_a_picture_if_it_fails(bool fails)
    {
        _test.Device.ScreenCapture.Fails = fails;
        _test.Device.Sharing.Status = ShareStatus.Posted;
        var helper = new GameObject("share").Add<CaptureTweetHelper>();
        helper.Tweet("ねこ", "profile.png", "http://a.example/");
        // The second call comes while the first capture is still pending and must not lead to a
        // second post.
        helper.Tweet("ねこ", "profile.png", "http://a.example/");
        Assert.Empty(_test.Device.Sharing.Posts);

        _test.RunUntil(() => _test.Device.Sharing.Posts.Count > 0);
        // Five more frames give a surplus post the time to arrive before Single counts them.
        _test.Step(5);
        var post = Assert.Single(_test.Device.Sharing.Posts);
        // Text and link are the same either way. After a failed capture the post's path leads to
        // no existing file.
        Assert.Equal(("ねこ", "http://a.example/", !fails), (post.Text, post.Link, File.Exists(post.PicturePath)));
    }

    public void Dispose() => _test.Dispose();

    private sealed class StatusBarDevice : IDevice
    {
        /// <summary>
        /// Both setters write to this one list, so the order of calls is kept across them.
        /// </summary>
        public List<int> Sent { get; } = [];

        public void SetSystemUiVisibility(int flags) => Sent.Add(flags);
        public void SetWindowFlags(int flags) => Sent.Add(flags);
    }
}
