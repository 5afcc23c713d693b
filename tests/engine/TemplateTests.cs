namespace Orvane.Tests;

public sealed class TemplateTests
{
    [Fact]
    public void Slots_parameters_and_parts_are_expanded()
    {
        using var content = TestContent.Of(
            ("templates/frame.xml", """
                <Template tone="plain">
                  <Object size="200,100">
                    <Label name="Tone" content="{tone}"/>
                    <Object name="Top"><Slot name="top" size="80,20"/></Object>
                    <Label part="foot" name="Foot"/>
                    <Slot/>
                  </Object>
                </Template>
                """),
            ("templates/page.xml", """
                <Template view="TemplateTests.Page">
                  <Use template="frame" tone="loud" foot.content="below" foot.id="_foot">
                    <Label id="_title" slot="top" content="above"/>
                    <Button name="Go" press="OnPressGo"/>
                  </Use>
                </Template>
                """));
        using var test = TestGame.With(content, typeof(TemplateTests).Assembly);

        var page = test.Open("page").Get<Page>()!;
        Assert.Equal("loud", page.Object.Find("Tone")!.Get<Text>()!.Content);
        Assert.Equal(("above", 80f), (page.Title.Content, page.Title.Object.Rectangle!.Width));
        Assert.Equal("Top", page.Title.Object.Parent!.Name);
        Assert.Equal("below", page.Foot.Content);
        page.Object.Find("Go")!.Get<Button>()!.Press.Invoke();
        Assert.Equal(1, page.Presses);
    }

    [Fact]
    public void An_element_keeps_its_own_id_when_the_using_template_adds_another()
    {
        using var content = TestContent.Of(
            ("templates/list.xml", """
                <Template><ScrollView content="#rows">
                  <Object name="Cover" size="1,1"/><Column id="rows" part="rows"/>
                </ScrollView></Template>
                """),
            ("templates/page.xml", """
                <Template view="TemplateTests.Shelf"><Use template="list" rows.id="_rows"/></Template>
                """));
        using var test = TestGame.With(content, typeof(TemplateTests).Assembly);
        var page = test.Open("page");
        Assert.NotNull(page.Get<Shelf>()!.Rows);
        Assert.Equal(page.Get<Shelf>()!.Rows, page.Get<ScrollView>()!.Content);
    }

    [Fact]
    public void A_part_can_be_re_exported()
    {
        using var content = TestContent.Of(
            ("templates/inner.xml", """<Template><Object><Label part="words" name="Words"/></Object></Template>"""),
            ("templates/outer.xml",
                """<Template><Object><Use template="inner" words.part="title" words.content="あ"/></Object></Template>"""),
            ("templates/page.xml", """<Template><Use template="outer" title.content="い"/></Template>"""));
        using var test = TestGame.With(content);
        Assert.Equal("い", test.Open("page").FindDescendant("Words")!.Get<Text>()!.Content);
    }

    [Fact]
    public void Handlers_receive_their_constant_after_the_value_of_the_signal()
    {
        using var content = TestContent.Of(("templates/page.xml", """
            <Template view="TemplateTests.Page">
              <Object>
                <Label id="_title"/><Label id="_foot"/>
                <Button name="Less" press="OnPressAdd(-1)"/>
                <Toggle name="Ten" changed="OnPressAdd(10)"/>
                <Toggle name="Hundred" changed="OnSwitch(100)"/>
              </Object>
            </Template>
            """));
        using var test = TestGame.With(content, typeof(TemplateTests).Assembly);
        var page = test.Open("page").Get<Page>()!;
        var less = page.Object.InChildren<Button>()!;
        less.Press.Invoke();
        page.Object.AllInChildren<Toggle>().ForEach(toggle => toggle.IsOn = true);
        Assert.Equal(109, page.Presses);
        page.Destroy();
        less.Press.Invoke();
        Assert.Equal(109, page.Presses);
    }

    [Theory]
    [InlineData("""<Label content="a" colour="red"/>""", "<Label> has no \"colour\".")]
    [InlineData("""<Picture sprite="nowhere"/>""", "\"nowhere\" is not a valid Sprite.")]
    [InlineData("""<Button press="OnPressStop"/>""", "No view or controller has a handler OnPressStop().")]
    [InlineData("""<Button press="OnPressAdd(one)"/>""", "\"one\" is not a valid whole number.")]
    [InlineData("""<Button press="OnPressGo(1)"/>""", "No view or controller has a handler OnPressGo(1).")]
    [InlineData("""<Label color="mud"/>""", "\"mud\" is not a valid Color.")]
    [InlineData("""<Button id="_title"/>""", "The field _title of Page requires a Text.")]
    [InlineData("""<Use template="none"/>""", "There is no template \"none\".")]
    public void An_invalid_attribute_is_reported_with_its_line(string line, string reason)
    {
        using var content = TestContent.Of(("templates/page.xml", $"""
            <Template view="TemplateTests.Page">
              <Object>
                {line}
              </Object>
            </Template>
            """));
        using var test = TestGame.With(content, typeof(TemplateTests).Assembly);
        Assert.Contains(Template.Check(test.Game.Library, "page"), fault => fault.Line == 3 && fault.Reason == reason);
    }

    [Fact]
    public void An_unfilled_field_is_reported()
    {
        using var content = TestContent.Of(("templates/page.xml", """
            <Template view="TemplateTests.Page">
              <Object>
                <Label id="_title"/>
              </Object>
            </Template>
            """));
        using var test = TestGame.With(content, typeof(TemplateTests).Assembly);
        var fault = Assert.Single(Template.Check(test.Game.Library, "page"));
        Assert.Equal("Nothing fills the field _foot of Page.", fault.Reason);
    }

    [Fact]
    public void The_size_attribute_of_a_collider_does_not_add_a_rectangle()
    {
        using var content = TestContent.Of(("templates/wall.xml", """<Template><BoxCollider size="1,30"/></Template>"""));
        using var test = TestGame.With(content);
        var wall = test.Open("wall");
        Assert.Equal(new(1, 30), wall.Get<BoxCollider>()!.Size);
        Assert.Null(wall.Rectangle);
    }

    [Fact]
    public void Anchored_children_follow_the_size_of_their_parent()
    {
        using var content = TestContent.Of(("templates/page.xml", """
            <Template>
              <Object anchor="fill">
                <Object name="Corner" anchor="topRight" at="-10,-10" size="20,20"/>
                <Object name="Inside" anchor="fill" margins="10,20,30,40"/>
              </Object>
            </Template>
            """));
        using var test = TestGame.With(content);
        var parent = new GameObject("parent");
        parent.Add<Rectangle>().Size = new(200, 100);
        var page = test.Game.Library.Load<Template>("page").Instantiate(parent);

        Assert.Equal(new(90, 40, 0), page.Find("Corner")!.LocalPosition);
        parent.Rectangle!.Size = new(400, 300);
        Assert.Equal(new(190, 140, 0), page.Find("Corner")!.LocalPosition);
        Assert.Equal(new(360, 240), page.Find("Inside")!.Rectangle!.Size);
        Assert.Equal(new(-10, 10, 0), page.Find("Inside")!.LocalPosition);
    }

    private sealed class Page : Component
    {
        private readonly Text _title = null!;
        private readonly Text _foot = null!;

        public Text Title => _title;
        public Text Foot => _foot;
        public int Presses { get; private set; }

        private void OnPressGo() => Presses++;
        private void OnPressAdd(int count) => Presses += count;
        private void OnSwitch(bool isOn, int count) => Presses += isOn ? count : 0;
    }

    private sealed class Shelf : Component
    {
        private readonly Rectangle _rows = null!;

        public Rectangle Rows => _rows;
    }
}
