using System.Text.Json;
using System.Text.Json.Nodes;

namespace Orvane.Server;

/// <summary>Players for tests and tours, written as their differences from a new player.</summary>
public static class PreparedPlayer
{
    private static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Returns a copy of the player with JSON merged in, using the protocol's keys: {"user": {"normal_coin": 5000}, "parties":
    /// [{"party_id": 7}]}. Objects are merged and lists are replaced. Decks that are left out are empty.
    /// </summary>
    public static Player With(this Player player, string json)
    {
        var whole = JsonSerializer.SerializeToNode(player, Wire.JsonOptions)!.AsObject();
        Merge(whole, JsonNode.Parse(json, documentOptions: Lenient)!.AsObject());
        var prepared = whole.Deserialize<Player>(Wire.JsonOptions)!;
        foreach (var unit in prepared.Parties.Where(unit => unit.Gottime.Length == 0))
            unit.Gottime = player.Parties[0].Gottime;
        prepared.Decks.AddRange(Enumerable.Range(0, Deck.Count).Except([.. prepared.Decks.Select(deck => deck.DeckId)])
            .Select(id => new Deck { DeckId = id }));
        return prepared;
    }

    private static void Merge(JsonObject into, JsonObject from)
    {
        foreach (var (key, value) in from)
        {
            if (!into.ContainsKey(key) && into.Parent is null)
                throw new FormatException($"A player has no \"{key}\".");
            if (value is JsonObject inner && into[key] is JsonObject known)
                Merge(known, inner);
            else
                into[key] = value?.DeepClone();
        }
    }
}
