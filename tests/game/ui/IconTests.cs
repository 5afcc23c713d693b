/*
 * Tests the icons and buttons that fill lists: units, items, materials, catalogue entries,
 * abilities and stories. Each test creates them below the canvas of an opened screen or opens a
 * prefab of its own, then reads the resulting children or taps them by name. A unit icon is named
 * after the unit's id, which is why taps aim at "7". Owned items, decks and the sort type come
 * from the shared GameData, so tests fill it before creating an icon.
 */
namespace Orvane.Tests;

public sealed class IconTests : IDisposable
{
    private readonly TestGame _test = TestGame.Empty();
    private readonly GameObject _canvas;

    /// <summary>
    /// Runs after the field initialisers, so the game already exists when the screen is opened.
    /// </summary>
    public IconTests() => _canvas = _test.Open("kit/screen").FindDescendant("Canvas")!;

    /// <summary>-1 stands for a page entry without an object.</summary>
    [Theory]
    [InlineData(15, false, new[] { 15 })]
    [InlineData(16, false, new[] { 15, 1 })]
    [InlineData(14, true, new[] { 14 })]
    [InlineData(15, true, new[] { 14, 1 })]
    [InlineData(0, true, new[] { -1 })]
    [InlineData(0, false, new int[0])]
    public void Units_fill_pages_of_fifteen_including_the_unset_slot(int count, bool hasUnsetSlot, int[] expected)
    {
        Party[] parties = [.. Enumerable.Range(1, count).Select(id => new Party(id))];
        var icons = new List<PartyIcon>();
        var pages = PartyPage.Create(parties, _canvas, null, icons, hasUnsetSlot);
        // The unset slot takes a place without adding a child here. With 15 units it leaves 14
        // places on the first page, and the last unit goes to a second one.
        Assert.Equal(expected, pages.Select(page => page?.Object.Children.Count ?? -1));
        Assert.Equal(parties, icons.Select(icon => icon.Party));
    }

    /// <summary>
    /// Unlike units, an empty list of items still yields a page. Thirty items fill two pages
    /// exactly and must not start a third.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 0 })]
    [InlineData(30, new[] { 15, 15 })]
    public void Items_fill_at_least_one_page_and_no_empty_last_one(int count, int[] expected)
    {
        var items = Enumerable.Repeat(new ConsumableItem(Extend.Load(ApHealItem.Type.Max)!, 2), count);
        Assert.Equal(expected, ItemPage.Create(items, _canvas, null).Select(page => page.Object.Children.Count));
    }

    [Fact]
    public void Releasing_a_long_press_is_not_also_a_tap()
    {
        var log = new List<string>();
        PartyIcon.Create(new Party(7), _canvas, new UIEvent<PartyIcon>
        {
            onCreate = _ => log.Add("create"),
            onPress = _ => log.Add("press"),
            onLongPress = _ => log.Add("long"),
        });
        _test.Step();
        // Held long enough for a long press. If its release counted as a tap as well, "press"
        // would be logged twice.
        _test.Act(_test.Hand.Hold("7", 0.6));
        _test.Tap("7");
        Assert.Equal(["create", "long", "press"], log);
    }

    [Fact]
    public void A_unit_icon_follows_the_sort_type_and_the_edited_team_and_drops_the_marks_of_its_previous_unit()
    {
        var leader = GameData.Instance.Parties.Add(Asset.Load<PartyForm>(7)!);
        leader.gradeUpCount = 10;
        // The first place of a team makes the unit its leader. The deck is changed directly, so
        // its cache has to be cleared before the icon asks for membership.
        GameData.Instance.Parties.Deck[3][0] = leader;
        GameData.Instance.Parties.Deck.ClearCache();
        GameData.Instance.UserSortConfig.sortType = SortType.ElementType;
        var icon = PartyIcon.Create(leader, _canvas);
        Assert.True(_test.Shows("火"));
        Assert.Equal((true, true, true), Marks());

        var other = new Party(1);
        // The icon is reused for a unit that is in no deck and has no limit-over mark, so all
        // three marks have to be switched off again.
        icon.SetCharacter(other);
        Assert.Equal((false, false, false), Marks());
        // While a team is being edited, Team decides who is marked as a member, not the saved
        // deck. The leader mark stays off.
        PartyIcon.Team = [other];
        icon.SetInTeam();
        Assert.Equal((true, false, false), Marks());

        (bool, bool, bool) Marks() => (
            icon.Object.Find("InTeam")!.ActiveSelf, icon.Object.Find("Leader")!.ActiveSelf,
            icon.Object.Find("LimitOver")!.Get<Picture>()!.IsEnabled);
    }

    /// <summary>
    /// An owned unit gives two calls, one on creation and one for the tap. For an unowned one even
    /// onCreate is left out.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 0)]
    public void A_catalogue_icon_calls_back_only_for_an_owned_unit(bool isOwned, int expected)
    {
        var calls = 0;
        LibraryIcon.Create(new Party(7).SpecForm, isOwned, _canvas, new() { onCreate = _ => calls++, onPress = _ => calls++ });
        _test.Step();
        _test.Tap("7");
        Assert.Equal(expected, calls);
    }

    /// <summary>
    /// Five are required. Owning exactly five is enough, so the shortage starts at four.
    /// </summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(5, false)]
    public void A_material_icon_marks_a_shortage(int owned, bool isShort)
    {
        GameData.Instance.EvolutiveItems.AddCount(Asset.Load<EvolutiveItemForm>(1)!, owned);
        var icon = BelongingIcon.Create(new EvolutiveItem { Id = 1, Count = 5 }, _canvas, showRequired: true, showOwned: false);
        var numerator = icon.Object.Find("Owned")!.Get<Text>()!;
        Assert.Equal((isShort, $"{owned}", isShort ? new Color(1, 0, 0) : Color.White), (icon.IsLuck, numerator.Content, numerator.Color));
        Assert.True(_test.Shows("/5"));
    }

    [Fact]
    public void A_material_on_a_page_responds_to_a_tap_but_not_to_a_drag()
    {
        var presses = 0;
        EvolutiveItemPage.Create([new EvolutiveItem { Id = 1, Count = 2 }], _canvas, new() { onPress = _ => presses++ });
        _test.Step();
        var centre = _test.Hand.Find("Belonging1").Rectangle!.ToScreen(default);
        // The drag begins on the icon, where a press would start, and ends 200 units to its right;
        // it must not count as a press.
        _test.Drag(centre, centre + new System.Numerics.Vector2(200, 0));
        Assert.Equal(0, presses);
        _test.Tap("Belonging1");
        Assert.Equal(1, presses);
    }

    /// <summary>A name of n characters makes a button 22 n + 36 wide; the rows are 504 wide.</summary>
    [Theory]
    [InlineData("4 4 4", "0 1 2")]
    [InlineData("4 4 4 6 2", "0 1 2 4|3")]
    [InlineData("30 2", "0|1")]
    [InlineData("2 30 2", "0 2|1")]
    public void An_ability_button_goes_into_the_first_row_with_space_or_gets_its_own(string lengths, string expected)
    {
        // A name of 4 makes a button 124 wide, so three take up 372. One of 6 needs 168 and would
        // exceed 504, so it opens a second row, while the later one of 2, 80 wide, still fits into
        // the first. A name of 30 is 696 wide and gets a row to itself.
        var layouter = _test.Open("kit/abilities").Get<AbilityBtnLayouter>()!;
        // The index serves as the description, so the rows can be read back as numbers.
        foreach (var (index, length) in lengths.Split(' ').Select(int.Parse).Index())
            layouter.AddContent(new string('猫', length), $"{index}");
        layouter.CreateBtns(null, null);
        var rows = layouter.Object.Children.Select(row => string.Join(' ', row.AllInChildren<AbilityBtn>().Select(b => b.Description)));
        Assert.Equal(expected, string.Join('|', rows));
        Assert.Equal(expected.Split('|').Length, layouter.ColumnCount);
    }

    [Fact]
    public void The_story_button_counts_only_released_unread_stories()
    {
        _test.Game.Library.Add(TestContent.Of(
            ("records/StoryForm.901.json", """{ "id": 901, "kind": "Event" }"""),
            ("records/StoryForm.902.json", """{ "id": 902, "kind": "Event" }"""),
            ("records/StoryForm.903.json", """{ "id": 903, "kind": "QuestClearCount", "_clearCount": 1 }""")));
        // Of the three stories, 902 is read and 903 still needs one cleared quest, which leaves
        // 901 alone to be counted.
        StoryData.Instance.Stories.Add(new Story(902, StoryStateType.Read));
        var button = _test.Open("kit/story_button").Get<StoryButton>()!;
        button.Set([.. Enumerable.Range(901, 3).Select(id => Asset.Load<StoryForm>(id)!)], null);
        Assert.Equal("1", button.Object.Find("Badge")!.InChildren<Text>()!.Content);
        // Without stories the button hides itself.
        button.Set([], null);
        Assert.False(button.Object.ActiveSelf);
    }

    public void Dispose() => _test.Dispose();
}
