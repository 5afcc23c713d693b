namespace Orvane.Server;

internal sealed class PresentEndpoints : Endpoints
{
    [Path("/presents/find")]
    public object Find()
    {
        Player.SortOutPresents(Time);
        return new { Player.Presents };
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
        if (present is null && formTypeId == ResourceType.LimitOver && Player.HasFull(ItemType.LimitOver, formId))
        {
            // An earlier client does not know that a surplus cat has become coins. It drops this present when it synchronises.
            Player.IsOutOfStep = true;
            return new { present = new Present { FormTypeId = formTypeId, FormId = formId, Amount = amount, CreatedAt = Time } };
        }
        Refusal.Unless(present is not null);
        Player.UnclaimedPresentIds.Remove(present.PresentId);
        return new { present };
    }

    [Path("/presents/receive")]
    public void Receive(string[] presentIds)
    {
        var presents = Array.ConvertAll(presentIds, id => Player.Presents.Find(present => present.PresentId == id));
        // The client opens the cats last. What a surplus one becomes depends on the items held by then.
        foreach (var present in presents.OrderBy(present => present?.FormTypeId == ResourceType.Party))
        {
            if (present is null || !Player.Presents.Contains(present))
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
