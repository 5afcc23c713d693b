using Orvane.Belongings;

namespace Orvane.Bench;

/// <summary>Spends tickets and points as they come, and diamonds on multi draws only.</summary>
internal sealed class GachaRoutine(Hand hand, Navigator navigator, Diary diary)
{
    private const int DiamondsWorthALook = 50;
    private const int PointsWorthALook = 500;

    private static GameData Data => GameData.Instance;

    private static bool HasMeans =>
        Data.Player.PricedCoin >= DiamondsWorthALook || Data.Player.DuvereCoin >= PointsWorthALook || Data.getHasGachaTickets().Count > 0;

    public void DrawAll()
    {
        if (!HasMeans)
            return;
        diary.Begin("gacha");
        navigator.OpenTab("GachaTab");
        while (TryConfirm())
            Pull();
    }

    private static int FirstAffordable(Func<GachaType, bool> isOnTab, Func<GachaBelongings.GachaSet, Gacha?> offer) =>
        Data.Gachas.GachaSets.Where(set => isOnTab(set.gachaType)).ToList()
            .FindIndex(set => offer(set) is { ValidCount: true, Form: { } form } && form.IsExecutable());

    private static bool IsTicket(GachaType type) =>
        type is GachaType.HighRareLimited or GachaType.SuperRareLimited or GachaType.UltraRareLimited;

    /// <summary>Presses the button of a draw that the player can pay for. Returns false if there is none.</summary>
    private bool TryConfirm()
    {
        if (FirstAffordable(IsTicket, set => set.Single) is >= 0 and var ticket)
        {
            hand.SelectTab("TicketTab");
            hand.Tap($"Ticket/Panel{ticket}/UseBtn");
        }
        else if (FirstAffordable(type => !IsTicket(type) && type != GachaType.DuvereCoin, set => set.Multi) is >= 0 and var page)
        {
            hand.SelectTab("PricedTab");
            hand.Pick($"Priced/Panel{page}/ConfirmMultiButton");
        }
        else if (Data.Player.DuvereCoin >= PointsWorthALook)
        {
            hand.SelectTab("PointTab");
            hand.Tap("Point/ConfirmMultiButton");
        }
        else
        {
            return false;
        }
        return true;
    }

    private void Pull()
    {
        hand.Step("tap YesBtn");
        hand.Step("wait PullBall");
        hand.Step("drag 320,240 320,130");
        hand.Step("gacha skip");
        hand.Look();
        navigator.ClearTheWay();
        hand.Tap("BackBtn");
        diary.Note($"  {Data.Parties.Count} cats, {Data.Player.PricedCoin} diamonds left");
    }
}
