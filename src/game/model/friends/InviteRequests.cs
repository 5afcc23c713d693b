/*
 * Reads the state of the player's invitations; Parse copies three values from the reply, and until
 * it has run both counts are 0 and the user id is an empty string.
 */
using Orvane.Nets;

namespace Orvane.Invites;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/invites/find.mpac";
}

public sealed class FindResponse : Response
{
    /// <summary>How many invitations are rewarded.</summary>
    public int MaxInvitesCount { get; private set; }
    public int InvitesCount { get; private set; }
    public string InvitedUserId { get; private set; } = "";

    public override void Parse(Dictionary<string, object?> reply)
    {
        MaxInvitesCount = reply.Int("max_invites_count");
        InvitesCount = reply.Int("invites_count");
        InvitedUserId = reply.Text("invited_user_id");
    }
}
