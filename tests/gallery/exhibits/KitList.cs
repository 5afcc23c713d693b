using Orvane.Commons;

namespace Orvane.Gallery;

/// <summary>A menu screen made of the kit parts that have code: tab bar, filled list, pager, empty notice and cost line.</summary>
public sealed class KitList : Exhibit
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

    public override void Build(GameObject sheet)
    {
        var root = Instantiate("gallery/kit_list", sheet);
        var (tabs, pager) = (root.InChildren<TabBar>()!, root.InChildren<Pager>()!);
        tabs.SetBadge(1, 1);
        tabs.Changed.Add(_ =>
        {
            pager.SetPage(0);
            Refresh();
        });
        pager.Changed.Add(Refresh);
        Refresh();

        void Refresh() => ListHelper.Fill<Button, (ResourceType, int, int)>(
            root.FindDescendant("Rows")!, Game.Current.Library.Load<Template>("gallery/kit_row"),
            pager.Slice(Offers[tabs.SelectedIndex], pageSize: 4), ShowOffer, root.FindDescendant("Empty"));
    }

    public override IEnumerable<IEnumerable<string?>> Script(InputDriver hand) =>
    [
        WaitAndCapture(0.3, ""),
        Act(hand.Tap("NextPageBtn")),
        WaitAndCapture(0.3, "second page"),
        Act(hand.Tap("Tab2")),
        WaitAndCapture(0.3, "empty"),
    ];

    private static void ShowOffer(Button row, (ResourceType Type, int Id, int Count) offer)
    {
        var content = ContentManager.GetContent(offer.Type, offer.Id, offer.Count);
        row.Object.InChildren<RewardIcon>()!.Set(content);
        row.Object.Find("Name")!.Get<Text>()!.Content = content.displayName;
        row.Object.InChildren<CostLine>()!.Set(have: 164, need: offer.Id * 50 + 40);
    }
}
