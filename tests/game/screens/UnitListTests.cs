/*
 * Tests the unit screens: the paged list and its sorting, the element filter, selling, the garden
 * and the deck popups. Most tests begin with OpenUnitTab, which loads the twenty-unit player and
 * opens the unit tab, and then create the list or popup they need. Settings such as UserSortConfig
 * live in the shared GameData, so they have to be set before the list that reads them is created.
 * Press adds a second of game time to a tap, which lets a screen settle before the next step.
 */
using System.Numerics;
using Orvane.DeckCollectivelyChangeParties;
using Orvane.DeckSelects;
using Orvane.PartySorts;
using Orvane.PartyTops;

namespace Orvane.Tests;

public sealed class UnitListTests
{
    /// <summary>
    /// A property, not a field, so each use reads the instance of the game that is running now.
    /// </summary>
    private static GameData Data => GameData.Instance;

    /// <summary>
    /// Only the leading ids are compared. With SortType.None the key decides nothing, and the id
    /// alone gives 20, 19, 18.
    /// </summary>
    [Theory]
    [InlineData(SortType.Level, SortOrder.Descending, new[] { 9, 7, 3, 13, 1, 16, 10 })]
    [InlineData(SortType.Level, SortOrder.Ascending, new[] { 8, 15, 20, 14, 6, 19, 11 })]
    [InlineData(SortType.Cost, SortOrder.Descending, new[] { 17, 13, 14, 12, 7 })]
    [InlineData(SortType.None, SortOrder.Descending, new[] { 20, 19, 18 })]
    public void Units_are_ordered_by_the_key_and_then_by_id_in_the_same_direction(SortType type, SortOrder order, int[] first)
    {
        using var test = OpenUnitTab();
        Data.UserSortConfig = new SortConfig { sortType = type, sortOrder = order };
        var list = CreateList(test, count: 20);
        Assert.Equal(first, list.Object.AllInChildren<PartyIcon>().Take(first.Length).Select(icon => icon.Party!.Id));
    }

    /// <summary>
    /// A page has 15 places and the unset button uses one. With 15 units and the button there are
    /// 16 entries, so unit 1, last in the order, moves to page 1 while unit 2 stays on page 0.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0, 1, 0)]
    [InlineData(0, true, 0, 1, 0)]
    [InlineData(14, true, 1, 1, 0)]
    [InlineData(15, false, 1, 1, 0)]
    [InlineData(15, true, 1, 2, 1)]
    [InlineData(15, true, 2, 2, 0)]
    public void The_unset_button_takes_the_first_place(int count, bool hasUnset, int shownId, int pageCount, int page)
    {
        using var test = OpenUnitTab();
        var list = CreateList(test, count, hasUnset);
        // Sorting is given the icon of the unit to keep in view, and the list turns to that icon's
        // page.
        list.Sort(list.Find(Data.Parties.Find(shownId)));
        Assert.Equal((pageCount, page), (list.PageCount, list.Page));
        Assert.Equal(hasUnset, list.Object.InChildren<PartyPage>()!.Object.Children is [{ Name: "UnsetBtn" }, ..]);
    }

    /// <summary>
    /// Each digit in taps is one row to press. "21" is saved as 1, 2, so the order of taps is lost.
    /// The filter falls back to 0, all elements, when a second tap clears the last choice ("11"),
    /// when row 0 is pressed ("120") or when all five are chosen ("12345").
    /// </summary>
    [Theory]
    [InlineData("", "全ての属性", new[] { 0 })]
    [InlineData("0", "全ての属性", new[] { 0 })]
    [InlineData("1", "火属性", new[] { 1 })]
    [InlineData("21", "火水", new[] { 1, 2 })]
    [InlineData("11", "全ての属性", new[] { 0 })]
    [InlineData("120", "全ての属性", new[] { 0 })]
    [InlineData("12345", "全ての属性", new[] { 0 })]
    public void The_element_filter_is_saved_also_without_a_list(string taps, string summary, int[] saved)
    {
        using var test = OpenUnitTab();
        PopupController.Create<PartySortController>();
        test.Run(1);
        // SelectBtn is looked up below Elements, so a button of the same name in another section
        // can't be pressed instead.
        test.Hand.Find("Elements").Find("SelectBtn")!.Get<Button>()!.Press.Invoke();
        test.Step();
        foreach (var row in taps)
            Press(test, $"Row{row}");
        Press(test, "OkBtn");
        Assert.Equal(summary, PartySort.GetElementConfigText());
        Assert.Equal(saved, Data.UserSortConfig.elementTypes.Select(element => (int)element));
    }

    [Fact]
    public void A_failed_record_check_queues_no_sale()
    {
        using var test = TestGame.Downloading("twenty-units");
        test.WaitForTitle();
        test.TapToStart();
        PopupController.Create<PartySellController>();
        test.Run(3);
        Press(test, "20");
        Press(test, "19");
        Press(test, "ExchangeBtn");
        // Damaged only after the units are chosen, so that the check made on confirming the sale
        // is the one that fails.
        Data.Parties[0].SpecForm.RarityTypeTable!.crc = "damaged";
        Press(test, "YesBtn");
        // A sale waiting in the queue would go out with this request and lower the count, so 20
        // units afterwards show that none was queued.
        Net.Instance.Request(Net.RequestingLevel.Must, LoadingType.Loading);
        test.Run(1);
        Assert.True(test.Shows("データに異常"));
        Assert.Equal(20, Data.Parties.Count);
    }

    /// <summary>
    /// The offsets are measured from the cat's position. The first two rows put the sideways limit
    /// between 45 and 55, and the third shows that 40 along positive y already misses.
    /// </summary>
    [Theory]
    [InlineData(45, -60, true)]
    [InlineData(55, -40, false)]
    [InlineData(0, 40, false)]
    public void A_tap_reaches_a_garden_cat_only_near_its_body(float x, float y, bool isHit)
    {
        using var test = OpenUnitTab();
        var garden = test.Game.Scene.Find<PartyGarden>()!;
        garden.ShowPopup(garden.Object.FindDescendant("Cat0")!.Get<PartyGardenAnimation>()!.Position + new Vector2(x, y));
        Assert.Equal(isHit ? 7 : null, test.Game.Scene.Find<PartyTopBalloon>()?.selectedParty?.Id);
    }

    [Fact]
    public void Garden_cats_walk_again_after_a_popup_and_stay_near_home()
    {
        using var test = OpenUnitTab();
        // Opening and closing the list covers the garden once, after which the cats have to resume
        // walking.
        Press(test, "ListBtn");
        Press(test, "BackBtn");
        var cats = test.Game.Scene.Find<PartyGarden>()!.Object.AllInChildren<PartyGardenAnimation>();
        Assert.Equal(5, cats.Count);
        // A set drops repeated positions, so its size tells how often a cat was seen somewhere
        // new.
        var places = cats.ToDictionary(cat => cat, _ => new HashSet<Vector2>());
        for (var second = 0; second < 90; second++)
        {
            test.Run(1);
            cats.ForEach(cat => places[cat].Add(cat.Position));
        }
        // At most 90 samples are taken, so 10 is the bound that matters here: a cat that stands
        // still would have a single place.
        Assert.All(places.Values, visited => Assert.InRange(visited.Count, 10, 90));
        Assert.All(places.Values, visited => Assert.InRange(visited.Max(place => place.X) - visited.Min(place => place.X), 20, 200));
    }

    [Fact]
    public void The_deck_popups_add_pages_and_rows_for_shared_battles()
    {
        using var test = OpenUnitTab();
        var deck = Data.Parties.Deck[0];
        PopupController.Create<DeckSelectController>();
        test.Run(1);
        var page = DeckPage.CreateMulti(0, new GameObject("Pages"), UIEvent<DeckPartyPanel>.Null, isVisibleUnitBonus: false);
        Assert.Equal(deck, page.Object.AllInChildren<DeckPartyPanel>().Select(panel => panel.Party));

        Press(test, "MultiSelectBtn");
        Assert.Equal(deck, CollectivelyDeck.CreateMulti(deck, new GameObject("Rows")).Deck);
    }

    [Fact]
    public void Every_evolution_stage_has_its_own_portrait()
    {
        using var test = OpenUnitTab();
        Assert.Distinct(Asset.LoadAll<PartySpecForm>().Select(spec => spec.icon.Asset));
    }

    private static TestGame OpenUnitTab()
    {
        var test = StartAt.Home("twenty-units");
        Frameworks.Controller.Create<PartyTopController>();
        test.Run(1);
        return test;
    }

    private static void Press(TestGame test, string name)
    {
        test.Tap(name);
        test.Run(1);
    }

    /// <summary>A list of the units whose ids are 1 to <paramref name="count"/>.</summary>
    private static PagedPartyList CreateList(TestGame test, int count, bool hasUnset = false)
    {
        var list = test.Open("units/paged_list").Get<PagedPartyList>()!;
        // The presence of a callback, not what it does, makes the unset button appear; an empty
        // one is enough.
        list.SetPartyPages(Data.Parties.Belongings.Where(party => party.Id <= count), UIEvent<PartyIcon>.Null, hasUnset ? () => { } : null);
        return list;
    }
}
