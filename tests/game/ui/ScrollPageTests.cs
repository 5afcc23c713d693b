/*
 * Tests paged scroll views: turning by button, drag, wheel and timer, along with clamping, locking
 * and resizing. Open fills in the shared template with the component under test, adds it to the
 * library and steps a few frames, so a test starts with a view that has settled. Tests then send
 * input and compare Page, the number that changes at once, with ContentX, the position that
 * follows as the content glides. Pages are 300 wide with gaps of 20, so one page is a shift of
 * 320.
 */
using System.Numerics;
using Orvane.ChallengeQuests;

namespace Orvane.Tests;

public sealed class ScrollPageTests
{
    /// <summary>
    /// KIND is replaced by Open with the component's type. The interval attribute is kept only for
    /// kinds that start with "Auto" and cut out for the others.
    /// </summary>
    private const string Template = """
        <Template frame="kit/screen">
          <ScrollView name="View" size="300,400" content="#content" axis="horizontal">
            <Component type="KIND" _pageLeft="#prev" _pageRight="#next" _pageNaviPoint="#dots" _pageNaviNumber="#number" _interval="4"/>
            <Row id="content" name="Pages" anchor="left" pivot="0,0.5" size="0,400" spacing="20" align="left">
              <Picture name="Page0" size="300,400"/>
              <Picture name="Page1" size="300,400"/>
              <Picture name="Page2" size="300,400"/>
            </Row>
          </ScrollView>
          <Use template="kit/round_button" id="prev" name="Prev" kind="prev" at="-250,0"/>
          <Use template="kit/round_button" id="next" name="Next" kind="next" at="250,0"/>
          <Use template="kit/dots" id="dots" name="Dots" at="0,-250"/>
          <Object id="number" name="Number" at="0,-300"><Component type="PageNaviNumber"/></Object>
        </Template>
        """;

    [Fact]
    public void Buttons_turn_pages_and_update_the_dots_and_the_number()
    {
        using var test = TestGame.Empty();
        var pages = Open(test);
        var (turned, settled) = (0, 0);
        pages.onWillChangePage.Add(() => turned++);
        pages.onChangedPage.Add(() => settled++);
        Assert.False(test.Hand.Exists("Prev"));
        Assert.Equal(3, test.Game.Scene.Find("Dots")!.Children.Count);

        test.Tap("Next");
        test.Tap("Next");
        test.Run(1);
        // The second tap comes before the first move has ended, so two turns are announced but the
        // view settles only once.
        Assert.Equal((2, 2, 1), (pages.Page, turned, settled));
        // Two pages of 320 each are 640, and the content moves left as the page number grows.
        Assert.Equal(pages.StartedPosition.X - 640, ContentX(pages), 2);
        Assert.False(test.Hand.Exists("Next"));
        Assert.Contains("3", test.Hand.Texts());
        Assert.Equal("kit/dot_on", test.Game.Scene.Find("Dots")!.Children[2].Get<Picture>()!.Sprite!.Name);
    }

    /// <summary>
    /// A slow drag has to pass half a page, 160: a pull of 200 turns and one of 100 does not. A
    /// quick flick of 80 in 0.08 seconds turns although it is shorter. On the last page a pull
    /// towards the next one springs back.
    /// </summary>
    [Theory]
    [InlineData(0, -200, 0.8, 1)]
    [InlineData(0, -100, 0.8, 0)]
    [InlineData(0, -80, 0.08, 1)]
    [InlineData(2, -200, 0.3, 2)]
    [InlineData(1, 90, 0.08, 0)]
    public void A_drag_settles_on_a_page(int from, float distance, double seconds, int to)
    {
        using var test = TestGame.Empty();
        var pages = Open(test);
        pages.MovePage(from, immediately: true);
        test.Drag(new(320, 568), new(320 + distance, 568), seconds);
        test.Run(3);
        Assert.Equal(to, pages.Page);
        Assert.Equal(pages.GetPosition(to).X, ContentX(pages), 2);
    }

    /// <param name="notches">The wheel's movement in each frame.</param>
    [Theory]
    [InlineData("two notches of a mouse wheel", 2, -1d, -1d)]
    [InlineData("a notch of a fine wheel, then a rest and another", 2, -0.25, -0.25, -0.25, -0.25, 0d, -0.25, -0.25, -0.25, -0.25)]
    [InlineData("a fine wheel that is turned slowly", 1, -0.25, 0d, -0.25, 0d, -0.25, 0d, -0.25)]
    [InlineData("a short swipe", 1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1)]
    [InlineData("resting fingers", 0, -0.1, -0.1, 0d, -0.1, 0.1)]
    [InlineData("a swipe there and back", 0, -0.4, -0.4, -0.4, 0.4, 0.4, 0.4)]
    [InlineData("a swipe that glides", 1, -0.3, -1.2, -2d, -1.7, -1.4, -1.2, -1d, -0.9, -0.8, -0.7, -0.6, -0.6, -0.5, -0.5,
        -0.4, -0.4, -0.3, -0.3, -0.3, -0.3, -0.2, -0.2, -0.2, -0.2, -0.2, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1, -0.1)]
    [InlineData("a swipe on a trackpad with uneven events", 1, -0.3, -1.2, -2d, -1.7, -1.4, -1.2, -1d, -0.9, -0.8, -0.7, -0.6, -0.6, -0.5,
        -0.5, -0.4, -0.4, -0.3, -0.3, -0.3, -0.3, -0.1, -0.4, -0.1, -0.4, -0.1, -0.4, -0.1, -0.3, -0.1, -0.2, -0.1)]
    [InlineData("a second swipe while the first glides", 2, -0.3, -1.2, -2d, -1.7, -1.4, -1.2, -1d, -0.9, -0.8, -0.7, -0.6, -0.6, -0.5, -0.5,
        -0.4, -0.4, -0.3, -0.3, -0.3, -0.3, -0.2, -0.2, -0.2, -0.2, -0.2, -0.3, -1.2, -2d, -1.7, -1.4)]
    public void The_wheel_turns_a_page_per_notch_or_swipe(string movement, int page, params double[] notches)
    {
        // An upright wheel turns the pages just as a sideways one does, so each movement is played
        // both ways in a fresh game.
        foreach (var isSideways in new[] { false, true })
        {
            using var test = TestGame.Empty();
            var pages = Open(test);
            foreach (var part in notches)
            {
                // A zero among the notches stands for a rest of 0.2 seconds, long enough to tell
                // separate movements from one swipe.
                if (part == 0)
                    test.Run(0.2);
                test.Game.Input.Wheel(new(320, 568), (float)part, isSideways);
                test.Step();
            }
            Assert.True(pages.Page == page, $"After {movement}, page {pages.Page} is shown.");
        }
    }

    [Fact]
    public void A_list_on_a_page_scrolls_up_and_down_and_leaves_sideways_swipes_to_the_pages()
    {
        using var test = TestGame.Empty();
        var pages = Open(test);
        var list = AddList(test, pages);
        test.Game.Input.Wheel(new(320, 568), -1);
        test.Run(1);
        Assert.Equal(0, pages.Page);
        // The range leaves out both ends, so the list must have moved but not run to its end.
        Assert.InRange(list.NormalizedPosition, 0.1f, 0.95f);
        test.Game.Input.Wheel(new(320, 568), -1, isSideways: true);
        test.Run(1);
        Assert.Equal(1, pages.Page);
    }

    /// <param name="drift">How far the fingers move sideways in each frame while they swipe upwards.</param>
    [Theory]
    [InlineData(true, -0.05f, 0)]
    [InlineData(false, 0.05f, 1)]
    public void A_swipe_that_is_not_quite_straight_counts_only_in_its_main_direction(bool hasList, float drift, int page)
    {
        using var test = TestGame.Empty();
        var pages = Open(test);
        if (hasList)
            AddList(test, pages);
        for (var i = 0; i < 60; i++)
        {
            test.Game.Input.Wheel(new(320, 568), -0.1f);
            test.Game.Input.Wheel(new(320, 568), drift, isSideways: true);
            test.Step();
        }
        Assert.Equal(page, pages.Page);
    }

    [Fact]
    public void The_page_is_clamped_and_a_locked_view_does_not_turn()
    {
        using var test = TestGame.Empty();
        var pages = Open(test);
        pages.MovePage(7, immediately: true);
        Assert.Equal(2, pages.Page);
        pages.Locked = true;
        // Without the lock, this pull of 200 to the right would go back to page 1.
        test.Drag(new(320, 568), new(520, 568));
        test.Run(2);
        Assert.Equal(2, pages.Page);
        Assert.Equal(pages.GetPosition(2).X, ContentX(pages), 2);

        pages.Locked = false;
        pages.Content.Object.DestroyChildren(page => page.Name == "Page1");
        pages.Resize();
        test.Run(1);
        // Resize counts the pages anew: PageSize falls to 1 and the view goes back to page 0,
        // which is now also the last, so the next button disappears.
        Assert.Equal((0, 1), (pages.Page, pages.PageSize));
        Assert.Equal(pages.StartedPosition.X, ContentX(pages), 2);
        Assert.False(test.Hand.Exists("Next"));
    }

    [Fact]
    public void Resize_returns_to_the_first_page_when_the_view_starts_on_another()
    {
        using var test = TestGame.Empty();
        // The text closes the type's quotation mark and adds a _page attribute, so that the view
        // starts on page 1.
        var pages = Open(test, "ScrollPage\" _page=\"1");
        var middle = ContentX(pages);
        pages.Resize();
        Assert.Equal(middle + 320, ContentX(pages), 2);
        // Resizing a second time must not shift the origin. If it did, page 1 would no longer lie
        // exactly where it was at the start.
        pages.Resize();
        pages.MovePage(1, immediately: true);
        Assert.Equal(middle, ContentX(pages), 2);
    }

    [Fact]
    public void Pages_advance_automatically_except_while_dragged()
    {
        using var test = TestGame.Empty();
        var pages = Open(test, "AutoScrollPage");
        test.Run(4.1);
        Assert.Equal(1, pages.Page);
        // Turns are due at 4, 8 and 12 seconds. By 13.1 the view has gone through pages 1 and 2
        // and wrapped around to 0.
        test.Run(9);
        Assert.Equal(0, pages.Page);
        test.Game.Input.Down(0, new(320, 568));
        test.Step();
        test.Game.Input.Move(0, new(300, 568));
        // Six seconds exceed the interval of 4, so a turn would have come if the held finger did
        // not stop it.
        test.Run(6);
        Assert.Equal(0, pages.Page);
    }

    [Fact]
    public void A_panel_view_tells_how_far_it_has_moved_and_whether_it_is_beyond_an_end()
    {
        using var test = TestGame.Empty();
        var pages = (ChallengePanelScrollPage)Open(test, "ChallengeQuests.ChallengePanelScrollPage");
        pages.MovePage(1, immediately: true);
        Assert.Equal((0.5f, false, false), (pages.PageRate, pages.IsNearEnd(isHorizontal: true), pages.IsNearEnd(isHorizontal: false)));
        pages.MovePage(2, immediately: true);
        Assert.False(pages.IsNearEnd(isHorizontal: true));
        pages.Content.Object.LocalPosition -= new Vector3(32, 0, 0);
        // The full way is 640, so 32 more gives 672 / 640 = 1.05. Lying exactly on the last page
        // does not count as beyond the end, as the check before shows.
        Assert.Equal((1.05f, true, false), (pages.PageRate, pages.IsNearEnd(isHorizontal: true), pages.IsNearEnd(isHorizontal: false)));
    }

    private static float ContentX(ScrollPage pages) => pages.Content.Object.LocalPosition.X;

    /// <summary>Adds a long list to the first page.</summary>
    private static ScrollView AddList(TestGame test, ScrollPage pages)
    {
        var page = pages.Content.Object.Children[0];
        page.Add<TouchArea>();
        var list = page.Add<ScrollView>();
        // The rows are 2000 high in a page of 400, which leaves the list plenty of room to scroll.
        new GameObject("Rows", list.Object).Add<Picture>().Object.Rectangle!.Size = new(300, 2000);
        test.Step();
        return list;
    }

    private static ScrollPage Open(TestGame test, string kind = "ScrollPage")
    {
        var template = Template.Replace("KIND", kind, StringComparison.Ordinal);
        if (!kind.StartsWith("Auto", StringComparison.Ordinal))
            template = template.Replace(" _interval=\"4\"", "", StringComparison.Ordinal);
        test.Game.Library.Add(TestContent.Of(("templates/pages.xml", template)));
        var pages = test.Open("pages").InChildren<ScrollPage>()!;
        test.Step(3);
        return pages;
    }
}
