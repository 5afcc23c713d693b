/*
 * Describes three calls under /users/ that Net sends. The lookup goes out as a Get and its answer
 * is read into a UserResponse; the two AP refills are Posts with no Response, so their sender
 * learns only whether they were heard.
 */
using Orvane.Nets;

namespace Orvane.Users;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/users/find.mpac";
}

public sealed class FindResponse : Response
{
    public UserResponse User { get; } = new();

    public override void Parse(Dictionary<string, object?> reply) => User.Parse(reply.Map("user"));
}

/// <summary>Reports that the player has filled his AP for diamonds.</summary>
public sealed class FullRecoveryRequest : Request
{
    public override string Path => "/users/full_recovery.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["consume_priced_coin"] = Consts.RequiredPricedCoinToApHeal };
}

/// <summary>Uses an item that gives AP back.</summary>
public sealed class ItemFullRecoveryRequest(ApHealItem.Type type) : Request
{
    public override string Path => "/users/item_recovery.mpac";
    public override Method Method => Method.Post;
    /// <summary>
    /// The item type travels as its number, so renumbering the enum would change what the server is
    /// told.
    /// </summary>
    public override Dictionary<string, object> CreateParameters() => new() { ["form_id"] = (int)type };
}
