namespace Orvane.Belongings;

public sealed class GachaBelongings : FormBelongings<GachaForm, Gacha>
{
    /// <summary>What one capsule costs in points; the largest number when none is sold for them.</summary>
    public int PointGachaMinCost =>
        Find(static gacha => gacha.Form is { gachaType: GachaType.DuvereCoin, gachaCountType: GachaCountType.Single })?.Form!.Cost ?? int.MaxValue;
}
