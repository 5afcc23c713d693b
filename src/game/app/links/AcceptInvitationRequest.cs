using Orvane.Nets;

namespace Orvane;

/// <summary>Makes the player and the owner of a player code follow each other.</summary>
public sealed class AcceptInvitationRequest(string code) : Request<AcceptInvitationResponse>
{
    public override string Path => "/invites/accept.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["code"] = code };
}

public sealed class AcceptInvitationResponse : Response
{
    /// <summary>"success", "already" or "unknown".</summary>
    public string Status { get; private set; } = "";

    /// <summary>The inviting player's name.</summary>
    public string Name { get; private set; } = "";

    public override void Parse(Dictionary<string, object?> reply) => (Status, Name) = (reply.Text("result"), reply.Text("name"));
}
