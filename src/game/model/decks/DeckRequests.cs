/*
 * Fetches the player's decks and reports changes to one of them. The fetched entries stay raw
 * maps, because turning their unit ids into units is left to the deck model.
 */
using Orvane.Nets;

namespace Orvane.Decks;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/decks/find.mpac";
}

public sealed class FindResponse : Response
{
    /// <summary>Pass to <see cref="Deck.Parse"/> once the units have been loaded.</summary>
    public Dictionary<string, object?>[] Data { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Data = reply.Maps("decks");
}

/// <summary>Reports the units in a deck.</summary>
public sealed class UpdateRequest(int deckId, Party?[] parties) : Request
{
    private const int EmptySlot = -1;

    public override string Path => "/decks/update.mpac";

    /// <summary>
    /// An empty slot is sent as -1 rather than left out, so later ids keep their positions: units
    /// 7, none, 9 become [7, -1, 9].
    /// </summary>
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["deck_id"] = deckId,
        ["party_ids"] = parties.Select(party => (object)(party?.Id ?? EmptySlot)).ToList(),
    };
}
