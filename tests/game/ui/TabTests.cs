/*
 * Tests a tab group built from a template, by taps and by direct calls to SetActive. The lists in
 * the Tab component belong together by position: the first closed button goes with the first body
 * and the first open button.
 */
namespace Orvane.Tests;

public sealed class TabTests
{
    [Fact]
    public void A_tab_opens_its_content_and_closes_the_others()
    {
        using var test = TestGame.Empty();
        test.Game.Library.Add(TestContent.Of(("templates/tabs.xml", """
            <Template frame="kit/screen">
              <Object name="Tabs">
                <Component type="Tab" tabs="#a #b" contentBodies="#first #second" selectedTabs="#openA #openB"/>
                <Use template="kit/tab" name="A" closed.id="a" open.id="openA" at="-100,0"/>
                <Use template="kit/tab" name="B" closed.id="b" open.id="openB" at="100,0"/>
              </Object>
              <Label id="first" style="body" content="いちばん" at="0,-200"/>
              <Label id="second" style="body" content="にばん" at="0,-200" active="false"/>
            </Template>
            """)));
        var tab = test.Open("tabs").InChildren<Tab>()!;
        test.Step();
        Assert.True(test.Hand.Exists("A/Open") && test.Hand.Exists("B/Closed"));
        Assert.False(test.Hand.Exists("A/Closed") || test.Hand.Exists("B/Open"));

        // These two taps lead back to tab A before the callback is set, so that only the next tap
        // is recorded.
        test.Tap("B/Closed");
        test.Tap("A/Closed");
        var changed = new List<Button>();
        tab.OnChanged = changed.Add;
        test.Tap("B/Closed");
        Assert.True(test.Shows("にばん"));
        Assert.False(test.Shows("いちばん"));
        Assert.Equal([tab.tabContentsPairs[1].tab], changed);

        Assert.NotNull(tab.SetActive(0));
        Assert.True(test.Shows("いちばん"));
        // Index 2 does not exist: the result is null and the content stays. The list still holds
        // one entry, so SetActive does not call OnChanged.
        Assert.Null(tab.SetActive(2));
        Assert.True(test.Shows("いちばん"));
        Assert.Single(changed);
    }
}
