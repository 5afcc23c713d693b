using Orvane.Commons;

namespace Orvane.Gallery;

/// <summary>A menu screen made of the kit parts that have code: tab bar, filled list, pager, empty notice and cost line.</summary>
public sealed class KitList : Exhibit
{
    public override void Build(GameObject sheet) => Instantiate("gallery/kit_list", sheet);

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(0.3, ""),
        Act(hand.Tap("NextPageBtn")),
        WaitAndCapture(0.3, "second page"),
        Act(hand.Tap("Tab2")),
        WaitAndCapture(0.3, "empty"),
    ];
}

public sealed class KitListView : Component
{
    private static readonly (ResourceType Type, int Id, int Count)[][] Offers =
    [
        [
            (ResourceType.Party, 7, 1), (ResourceType.NormalCoin, 0, 100_000), (ResourceType.ApHealItem, 2, 3),
            (ResourceType.Ship, 2, 1), (ResourceType.EvolutiveItem, 1, 12), (ResourceType.PricedCoin, 0, 5),
        ],
        [(ResourceType.GachaTicket, 1, 1)],
        [],
    ];

    private readonly TabBar _tabs = null!;
    private readonly Pager _pager = null!;
    private readonly GameObject _content = null!;
    private readonly GameObject _empty = null!;
    private readonly Template _row = null!;

    protected override void OnFirstFrame()
    {
        _tabs.SetBadge(1, 1);
        Refresh();
    }

    private void OnChangeTab(int index)
    {
        _pager.SetPage(0);
        Refresh();
    }

    private void Refresh() => ListHelper.Fill(
        _content, _row, _pager.Slice(Offers[_tabs.SelectedIndex], pageSize: 4),
        (Button row, (ResourceType Type, int Id, int Count) offer) =>
        {
            var content = ContentManager.GetContent(offer.Type, offer.Id, offer.Count);
            row.Object.InChildren<RewardIcon>()!.Set(content);
            row.Object.Find("Name")!.Get<Text>()!.Content = content.displayName;
            row.Object.InChildren<CostLine>()!.Set(have: 164, need: offer.Id * 50 + 40);
        },
        _empty);
}

/// <summary>The icon family in its states, ability buttons and badge buttons.</summary>
public sealed class KitIcons : Exhibit
{
    public override void Build(GameObject sheet)
    {
        var root = Instantiate("gallery/kit_icons", sheet);
        AddUnits(root.FindDescendant("Units")!);
        AddBelongings(root.FindDescendant("Belongings")!);

        var abilities = root.InChildren<AbilityBtnLayouter>()!;
        abilities.AddContent(Asset.LoadAll<AbilityForm>().Take(4));
        abilities.CreateBtns(null, null);
        root.InChildren<StoryButton>()!.Set([.. Asset.LoadAll<StoryForm>()], null);
    }

    private static void AddUnits(GameObject parent)
    {
        Party[] parties = [.. Asset.LoadAll<PartyForm>().Take(30).Where((_, i) => i % 3 == 0).Select(form => new Party(form.id, 10))];
        foreach (var (index, party) in parties.Index())
            party.gradeUpCount = index % 2 == 0 ? index + 2 : 0;
        GameData.Instance.Parties.Add(parties[0]);
        GameData.Instance.Parties.Leader = parties[0];
        PartyIcon.Team = [parties[0], parties[1]];

        var icons = new List<PartyIcon>();
        var page = PartyPage.Create(parties, parent, null, icons)[0]!.Object;
        icons[1].Selected = true;
        icons[2].SetLock(true);
        icons[3].Valid = false;
        icons[4].GrayedOut(true);
        icons[5].SetBadge(3);
        icons[6].SetLabel(SortType.UnitType, parties[6]);
        icons[7].SetLabel(SortType.Life, parties[7]);
        PartyIcon.Create(null, page);
        LibraryIcon.Create(parties[9].SpecForm, isOwned: true, page);
        LibraryIcon.Create(parties[9].SpecForm, isOwned: false, page);
        EnemyIcon.Create(new Enemy(1, 5), page);
        EnemyIcon.Create(new Enemy(Asset.LoadAll<EnemySpecForm>().First(enemy => enemy.IsBoss), 30), page);
    }

    private static void AddBelongings(GameObject parent)
    {
        var page = ItemPage.Create([new ConsumableItem(Extend.Load(ApHealItem.Type.Ap30)!, 12)], parent, null)[0].Object;
        GameData.Instance.EvolutiveItems.AddCount(Asset.Load<EvolutiveItemForm>(2)!, 120);
        BelongingIcon.Create(new EvolutiveItem { Id = 3, Count = 8 }, page, showRequired: false, showOwned: true);
        BelongingIcon.Create(new EvolutiveItem { Id = 1, Count = 5 }, page, showRequired: true, showOwned: false);
        BelongingIcon.Create(new EvolutiveItem { Id = 2, Count = 15 }, page, showRequired: true, showOwned: false);
        BelongingIcon.Create(new EvolutiveItem { Id = 4, Count = 3 }, page, showRequired: true, showOwned: false)
            .SetRequiredCountPositionRightUnder();
    }
}
