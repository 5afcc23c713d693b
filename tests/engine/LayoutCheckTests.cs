/*
 * Checks LayoutCheck and ScreenReader on small templates. Show wraps the given elements in a
 * camera and canvas, opens them and steps the game, and Check returns the faults found. The kit's
 * styles, sprites and fonts are the real ones in the game's library, so the expected faults depend
 * on their sizes as well as on the checker.
 */
namespace Orvane.Tests;

public sealed class LayoutCheckTests
{
    /// <summary>
    /// Fifteen characters, too wide for a button that may not shrink its label and for a mask 200
    /// points wide.
    /// </summary>
    private const string Long = "あいうえおかきくけこさしすせそ";

    [Theory]
    [InlineData($"""<Use template="kit/button" text="{Long}" label.shrinks="false"/>""", "outside")]
    [InlineData("""<Use template="kit/button" text="あいうえおかきくけこさしすせそた"/>""", "shrunk to size 13")]
    [InlineData("""<Picture sprite="kit/panel_sand" size="300,100"><Label style="body" content="あ" at="0,-48"/></Picture>""", "outside")]
    [InlineData($"""<Label style="body" wraps="false" content="{Long}" at="250,0"/>""", "outside the screen")]
    [InlineData($"""<ScrollView size="200,200"><Label style="body" wraps="false" content="{Long}"/></ScrollView>""", "side of the mask")]
    [InlineData("""<Label style="body" content="あ"/><Label style="body" content="い" at="10,8"/>""", "overlaps")]
    [InlineData("""<Label style="body" content="ネコ𐀀"/>""", "font lacks")]
    [InlineData("""<Label style="body" content="&lt;colour=red&gt;ネコ"/>""", "unparsed markup")]
    [InlineData("""<Picture size="50,50"/>""", "no sprite")]
    public void A_visible_fault_is_reported_unless_the_template_opts_out(string elements, string fault)
    {
        // Exactly one fault may be found, so an element that trips a second check fails the test
        // as well. The same elements under an object that opts out must give none.
        Assert.Contains(fault, Assert.Single(Check(elements)));
        Assert.Empty(Check($"""<Object layoutCheck="false">{elements}</Object>"""));
    }

    /// <summary>
    /// Counterparts of the faults above: known markup, markup shown literally because the label
    /// isn't rich, text that runs past a mask along the scrolling axis, and overlapping texts with
    /// a touch-blocking dimmer between them.
    /// </summary>
    [Theory]
    [InlineData("""<Use template="kit/button" text="&lt;color=red&gt;はい&lt;/color&gt;"/>""")]
    [InlineData("""<Label style="body" isRich="false" content="&lt;b&gt;ネコ"/>""")]
    [InlineData($"""<ScrollView size="200,200" axis="Horizontal"><Label style="body" wraps="false" content="{Long}"/></ScrollView>""")]
    [InlineData("""<ScrollView size="200,200"><Object size="200,200"><Label style="body" content="あ" at="0,-96"/></Object></ScrollView>""")]
    [InlineData("""
        <Label style="body" content="あ"/><Picture color="#00000088" size="99,99" takesTouches="true"/><Label style="body" content="い"/>
        """)]
    public void Intended_layouts_are_not_reported(string elements) => Assert.Empty(Check(elements));

    [Fact]
    public void Texts_behind_a_dimmer_or_outside_a_mask_are_not_readable()
    {
        // Order matters: the dimmer covers only what comes before it, so the scroll view stays
        // readable. Its mask ends 100 points below the centre, which leaves out the text at -150.
        using var test = Show("""
            <Label style="body" content="うしろ" at="0,300"/>
            <Picture color="#00000088" anchor="fill" takesTouches="true"/>
            <ScrollView size="200,200">
              <Object size="200,200"><Label style="body" content="な\n&lt;b&gt;か"/><Label style="body" content="そと" at="0,-150"/></Object>
            </ScrollView>
            """);
        // The line break and the tag are both gone from the text that the reader returns.
        Assert.Equal(["なか"], new ScreenReader(test.Game).Texts().Select(text => text.Content));
    }

    private static List<string> Check(string elements)
    {
        using var test = Show(elements);
        return LayoutCheck.Run(test.Game);
    }

    /// <summary>
    /// The caller must dispose the returned game. Layout has run by then, because the game has
    /// advanced two frames.
    /// </summary>
    private static TestGame Show(string elements)
    {
        var test = TestGame.Empty();
        var template = $"<Template><Object><Camera/><Canvas>{elements}</Canvas></Object></Template>";
        test.Game.Library.Add(TestContent.Of(("templates/checked.xml", template)));
        test.Open("checked");
        test.Step(2);
        return test;
    }
}
