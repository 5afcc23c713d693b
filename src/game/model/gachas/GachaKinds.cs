namespace Orvane.Gachas;

/// <summary>The free draw in the tutorial.</summary>
public sealed class Tutorial : GachaForm
{
    public override bool IsExecutable() => isEnable;

    protected override void Pay() { }
}

/// <summary>A draw for gacha points. A multi draw takes as many units as the player's points pay for.</summary>
public sealed class DuvereCoin : GachaForm
{
    public readonly int minGachaCount = 2;

    public int OnceCost => gachaCount > 0 ? cost / gachaCount : 0;
    public override int Cost => Count * OnceCost;

    public override int Count =>
        OnceCost == 0 ? 0
        : gachaCountType == GachaCountType.Single ? 1
        : Math.Max(minGachaCount, Math.Min(Data.Player.DuvereCoin / OnceCost, gachaCount));

    public override bool IsExecutable() => isEnable && Data.Player.DuvereCoin >= Cost;

    public override void RecordDraw(int unitCount) => Data.Achievement.RecordDuvereCoinGacha(unitCount);

    protected override void Pay() => Data.Player.SpendDuvereCoin(Cost);
}

/// <summary>A draw for diamonds.</summary>
public class PricedCoin : GachaForm
{
    public override bool IsExecutable() => isEnable && Data.Player.PricedCoin >= Cost;

    public override void RecordDraw(int unitCount)
    {
        if (gachaCount == 1)
            Data.Achievement.RecordPricedCoinGacha();
        else
            Data.Achievement.RecordPricedCoinMultiGacha();
    }

    protected override void Pay() => Data.Player.SpendPricedCoin(Cost);
}

/// <summary>A draw with a guaranteed rarity.</summary>
public class FixPricedCoin : PricedCoin;

/// <summary>A draw that guarantees a higher rarity once in every <see cref="GachaForm.CeilCount"/> draws.</summary>
public sealed class CeilPricedCoin : FixPricedCoin;

public sealed class LimitedTicket : GachaForm
{
    public override bool IsExecutable() => isEnable && Data.GetGachaTicketCount(ticketType) >= Cost;

    protected override void Pay() => Data.SpendGachaTicket(ticketType, Cost);
}
