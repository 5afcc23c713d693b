namespace Orvane.Server;

internal sealed class PresentEndpoints : Endpoints
{
    [Path("/presents/find")]
    public object Find()
    {
        Player.Presents.RemoveAll(present => present.CreatedAt + Present.LifetimeSeconds < Time);
        return new { presents = Player.Presents };
    }

    /// <summary>Stores a reward that the client grants: for a mission, a login bonus or a surplus cat.</summary>
    [Path("/presents/add")]
    public object Add(int formId, ResourceType formTypeId, string description, int amount) =>
        new { present = AddClientPresent(formTypeId, formId, amount, description) };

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
            Player.Presents.Remove(present);
            Player.Receive(present.FormTypeId, present.FormId, present.Amount, Now);
        }
    }

    [Path("/presents/checked")]
    public void Check() => Player.User.PresentChecked = true;
}
