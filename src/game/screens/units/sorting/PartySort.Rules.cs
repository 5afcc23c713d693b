namespace Orvane.PartySorts;

// What a setting means for a list of icons, and how it is summarised.
public sealed partial class PartySort
{
    private const float SummarySeconds = 2;

    // Each table is indexed by the value of its enum.
    private static readonly string[] SortTypeText = ["ID", "入手", "レア", "レベル", "コスト", "HP", "攻撃", "ショット", "魔力", "属性", "タイプ", "ID"];
    private static readonly string[] SortOrderText = ["降順", "昇順"];
    private static readonly string[] ElementTypeLabels = ["全ての属性", "火属性", "水属性", "木属性", "光属性", "闇属性"];
    private static readonly string[] ElementTypeShortLabels = PartyHelper.ElementNames;
    private static readonly string[] UnitTypeLabels = ["スピード", "攻撃", "体力", "バランス", "魔法", "全てのタイプ"];
    private static readonly string[] UnitTypeShortLabels = ["ス", "攻", "体", "バ", "魔", ""];

    private static readonly FilterLabels Elements =
        new(ElementTypeLabels, ElementTypeShortLabels, "ElementFilterSprites", (int)ElementType.None);
    private static readonly FilterLabels Types = new(UnitTypeLabels, UnitTypeShortLabels, "UnitTypeIconSprites", (int)UnitType.None);

    private static SortConfig Saved => GameData.Instance.UserSortConfig;

    /// <summary>The keys to sort by in ascending order: the chosen value, then the unit's id, both in the chosen direction.</summary>
    public static Func<Party, long>[] GetSortKeys(SortConfig config)
    {
        var factor = config.sortOrder == SortOrder.Descending ? -1 : 1;
        return [party => ValueOf(party, config.sortType) * factor, party => party.Id * factor];
    }

    public static Predicate<Party> GetFilterKey(SortConfig config) => party =>
        (config.elementTypeisAll || config.elementTypes.Contains(party.SpecForm.elementType))
        && (config.unitTypeisAll || config.unitTypes.Contains(party.SpecForm.type));

    public static void SortIcon(List<PartyIcon> iconList, Func<Party, long>[] keys) => iconList.Sort((a, b) =>
    {
        foreach (var key in keys)
        {
            if (key(a.Party!).CompareTo(key(b.Party!)) is not 0 and var order)
                return order;
        }
        return 0;
    });

    /// <summary>Hides the icons that do not pass. Returns the selected icon's position among the others, or 0 if it is not one.</summary>
    public static int FilterIcon(List<PartyIcon> iconList, Predicate<Party> key, PartyIcon? selectedPartyIcon)
    {
        foreach (var icon in iconList)
            icon.Object.ActiveSelf = key(icon.Party!);
        return Math.Max(0, iconList.FindAll(icon => icon.Object.ActiveSelf).IndexOf(selectedPartyIcon!));
    }

    /// <summary>Makes each icon show the value that the list is sorted by.</summary>
    public static void SetLabel(List<PartyIcon> iconList, SortConfig config)
    {
        foreach (var icon in iconList)
            icon.SetLabel(config.sortType, icon.Party!);
    }

    /// <summary>Shows the saved order and the two filters in turn, and then stays on the order.</summary>
    public static void SetSortText(Text sortText) => sortText.Object.GetOrAdd<AutoChangeText>()
        .Prepare([GetSortConfigText(), GetElementConfigText(), GetUnitTypeConfigText()], SummarySeconds, loop: false);

    public static string GetSortConfigText() => SortTypeText[(int)Saved.sortType] + SortOrderText[(int)Saved.sortOrder];
    public static string GetElementConfigText() => Elements.SetSelectButtonText(ChosenElements(Saved));
    public static string GetUnitTypeConfigText() => Types.SetSelectButtonText(ChosenTypes(Saved));

    private static int[] ChosenElements(SortConfig config) => config.elementTypeisAll ? [] : [.. config.elementTypes.Select(e => (int)e)];
    private static int[] ChosenTypes(SortConfig config) => config.unitTypeisAll ? [] : [.. config.unitTypes.Select(type => (int)type)];

    private static long ValueOf(Party party, SortType type) => type switch
    {
        SortType.Date => party.gotTime,
        SortType.Rarity => (int)party.SpecForm.rarity,
        SortType.Level => party.Level,
        SortType.Cost => party.SpecForm.cost,
        SortType.Life => party.Status.life,
        SortType.CombatAttack => party.Status.combatAttack,
        SortType.StrikeAttack => party.Status.strikeAttack,
        SortType.MagicPower => party.Status.magicPower,
        SortType.ElementType => (int)party.SpecForm.elementType,
        SortType.UnitType => (int)party.SpecForm.type,
        SortType.Id => party.SpecForm.id,
        _ => 0,
    };
}
