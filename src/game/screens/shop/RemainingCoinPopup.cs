namespace Orvane.RemainingCoinPopups;

/// <summary>The view of the player's diamonds, split by the server into bought and free ones.</summary>
public sealed class RemainingCoinPopup : RootObject
{
    private readonly Text _purchasedCoinText = null!;
    private readonly Text _freeCoinText = null!;

    public override void Appear() => Net.Instance.AddQuery(new Purchases.RemainingCoinRequest(), reply =>
    {
        UIHelper.SetNumber(_purchasedCoinText, reply.purchased);
        UIHelper.SetNumber(_freeCoinText, reply.free);
    }).Request(Net.RequestingLevel.Must, LoadingType.Loading);
}
