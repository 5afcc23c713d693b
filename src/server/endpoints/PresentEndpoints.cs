namespace Orvane.Server;

internal sealed class PresentEndpoints : Endpoints
{
    [Path("/presents/find")]
    public object Find()
    {
        Player.Presents.FindAll(present => present.CreatedAt + Present.LifetimeSeconds < Time).ForEach(Player.RemovePresent);
        return new { presents = Player.Presents };
    }

    /// <summary>
    /// Returns the present that the server has added for a mission, an exchange, the login bonus, a surplus cat or a story. Refuses any
    /// other.
    /// </summary>
    [Path("/presents/add")]
    public object Claim(int formId, ResourceType formTypeId, int amount)
    {
        var present = Player.Presents.FindLast(present => Player.UnclaimedPresentIds.Contains(present.PresentId)
            && (present.FormTypeId, present.FormId, present.Amount) == (formTypeId, formId, amount));
        Refusal.Unless(present is not null);
        Player.UnclaimedPresentIds.Remove(present.PresentId);
        return new { present };
    }

    [Path("/presents/receive")]
    public void Receive(string[] presentIds)
    {
        foreach (var id in presentIds)
        {
            if (Player.Presents.Find(present => present.PresentId == id) is not { } present)
            {
                // The client has already applied the present, so it must synchronise.
                Player.IsOutOfStep = true;
                continue;
            }
            Player.RemovePresent(present);
            Open(present);
        }
    }

    [Path("/presents/checked")]
    public void Check() => Player.User.PresentChecked = true;

    private void Open(Present present)
    {
        if (present.FormTypeId != ResourceType.Party)
        {
            Player.Receive(present.FormTypeId, present.FormId, present.Amount, Now);
            return;
        }
        for (var i = 0; i < present.Amount; i++)
            GiveCat(present.FormId);
    }
}
