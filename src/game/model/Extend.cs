namespace Orvane;

/// <summary>Small lookups and conversions that are shared across the game.</summary>
public static partial class Extend
{
    public static BoostProperties ConvertToAttackProperies(ElementType element) =>
        element is ElementType.None ? BoostProperties.None : Flag(BoostProperties.Fire, (int)element - 1, count: 5);

    public static BoostProperties ConvertToAttackProperies(SizeType size) => Flag(BoostProperties.XSmallSize, (int)size, count: 5);

    public static BoostProperties ConvertToAttackProperies(BossRank rank) => rank switch
    {
        BossRank.Junior => BoostProperties.Junior,
        BossRank.Boss => BoostProperties.Boss,
        _ => BoostProperties.None,
    };

    public static float GetDamageBoostAgainst(ElementType attacker, ElementType target) => (attacker, target) switch
    {
        (ElementType.Fire, ElementType.Plant) or (ElementType.Plant, ElementType.Water) or (ElementType.Water, ElementType.Fire) => 1.5f,
        (ElementType.Plant, ElementType.Fire) or (ElementType.Water, ElementType.Plant) or (ElementType.Fire, ElementType.Water) => 0.67f,
        (ElementType.Light, ElementType.Dark) or (ElementType.Dark, ElementType.Light) => 1.5f,
        _ => 1,
    };

    /// <summary>The flag at an offset from the first flag of its group, or no flag if the offset is outside the group.</summary>
    private static BoostProperties Flag(BoostProperties first, int offset, int count) =>
        offset >= 0 && offset < count ? (BoostProperties)((int)first << offset) : BoostProperties.None;
}
