using Orvane.Commons;

namespace Orvane.Gallery;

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
