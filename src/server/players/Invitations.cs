namespace Orvane.Server;

/// <summary>An invitation is complete at the first mutual follow with a player. Its gift waits until the first world is complete.</summary>
internal sealed class Invitations(Batch batch, Player player)
{
    private const int FirstWorld = 1;

    private readonly Records _records = batch.Options.Records;

    /// <summary>Counts a mutual follow, unless it has counted before or there are no gifts left.</summary>
    public void Count(Player friend)
    {
        if (player.InvitedIds.Contains(friend.User.Id) || _records.Find<InvitationGift>(player.InvitedIds.Count + 1) is null)
            return;
        player.InvitedIds.Add(friend.User.Id);
        player.UnpaidInvitations++;
        SendDueGifts();
    }

    public void SendDueGifts()
    {
        if (player.UnpaidInvitations == 0 || !new QuestTree(_records, player).IsComplete(_records.Get<StageForm>(FirstWorld)))
            return;
        foreach (var gift in _records.All<InvitationGift>().Take(player.InvitedIds.Count).TakeLast(player.UnpaidInvitations))
            player.AddPresent(gift.Type, gift.FormId, gift.Amount, gift.Name, batch.Now);
        player.UnpaidInvitations = 0;
    }
}
