using Orvane.Nets;

namespace Orvane.Decks;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/decks/find.mpac";
}

public sealed class FindResponse : Response
{
    /// <summary>For <see cref="Deck.Parse"/>, when the units are there.</summary>
    public Dictionary<string, object?>[] Data { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Data = reply.Maps("decks");
}

/// <summary>Reports who stands in a team.</summary>
public sealed class UpdateRequest(int deckId, Party?[] parties) : Request
{
    private const int Nobody = -1;

    public override string Path => "/decks/update.mpac";

    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["deck_id"] = deckId,
        ["party_ids"] = parties.Select(party => (object)(party?.Id ?? Nobody)).ToList(),
    };
}
