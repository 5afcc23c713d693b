namespace Orvane.Server;

internal sealed class PresentEndpoints : Endpoints
{
    [Path("/presents/find")]
    public object Find()
    {
        Player.Presents.RemoveAll(present => present.CreatedAt + Present.LifetimeSeconds < Time);
        return new { presents = Player.Presents };
    }

    /// <summary>Stores a reward that the client grants: for a mission, a login bonus, a surplus cat or, once, a story.</summary>
    [Path("/presents/add")]
    public object Add(int formId, ResourceType formTypeId, string description, int amount)
    {
        if (Records.All<StoryForm>().FirstOrDefault(story => story.IsHomeEvent && story.Message == description) is { } story)
        {
            Refusal.Unless((formTypeId, formId, amount) == (story.Type, story.RewardId, story.RewardValue));
            Refusal.Unless(Player.User.Stories.GetValueOrDefault(story.Id) == StoryForm.Received && Player.PaidStories.Add(story.Id));
        }
        return new { present = AddClientPresent(formTypeId, formId, amount, description) };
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
            Player.Presents.Remove(present);
            Player.Receive(present.FormTypeId, present.FormId, present.Amount, Now);
        }
    }

    [Path("/presents/checked")]
    public void Check() => Player.User.PresentChecked = true;
}
