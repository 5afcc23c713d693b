namespace Orvane.Server;

internal sealed class PresentEndpoints : Endpoints
{
    private const int MaxCoins = 100_000;
    private const int MaxItems = 999;

    [Path("/presents/find")]
    public object Find()
    {
        Player.Presents.RemoveAll(present => present.CreatedAt + Present.LifetimeSeconds < Time);
        return new { presents = Player.Presents };
    }

    /// <summary>Stores a reward that the client grants: for a mission, a login bonus or a surplus cat.</summary>
    [Path("/presents/add")]
    public object Add(int formId, ResourceType formTypeId, string description, int amount)
    {
        var most = formTypeId is ResourceType.NormalCoin or ResourceType.DuvereCoin ? MaxCoins : MaxItems;
        if (!Enum.IsDefined(formTypeId) || amount < 1 || amount > most)
            throw new Refusal(Refusal.NotAllowed);
        return new { present = Player.AddPresent(formTypeId, formId, amount, description, Now) };
    }

    [Path("/presents/receive")]
    public void Receive(string[] presentIds)
    {
        foreach (var id in presentIds)
        {
            var present = Player.Presents.Find(present => present.PresentId == id) ?? throw new Refusal(Refusal.NotOwned);
            Player.Presents.Remove(present);
            Player.Receive(present.FormTypeId, present.FormId, present.Amount, Now);
        }
    }

    [Path("/presents/checked")]
    public void Check() => Player.User.PresentChecked = true;

    [Path("/informations/checked")]
    public void CheckNews() => Player.User.InformationChecked = true;
}
