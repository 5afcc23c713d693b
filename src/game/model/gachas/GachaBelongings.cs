namespace Orvane.Belongings;

public sealed class GachaBelongings : FormBelongings<GachaForm, Gacha>
{
    /// <summary>The price of a single draw in duvere coins, or <see cref="int.MaxValue"/> if none is offered.</summary>
    public int PointGachaMinCost =>
        Find(static gacha => gacha.Form is { gachaType: GachaType.DuvereCoin, gachaCountType: GachaCountType.Single })?.Form!.Cost
            ?? int.MaxValue;
}
