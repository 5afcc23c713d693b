using System.Text.Json.Serialization;

namespace Orvane.Server;

/// <summary>
/// The random rewards that a client has rolled, keyed by the number of their reward type. The client lists its other rewards too, but
/// those are not read: see <see cref="ClearRewards"/>.
/// </summary>
internal sealed record Drops(
    [property: JsonPropertyName("5")] Material[]? EvolutiveItems,
    [property: JsonPropertyName("6")] Drops.Treasure[]? Treasures,
    [property: JsonPropertyName("7")] Material[]? CustomizeItems,
    [property: JsonPropertyName("8")] Drops.SlatePiece[]? SlatePieces,
    [property: JsonPropertyName("9")] Material[]? SpecialQuestItems,
    [property: JsonPropertyName("15")] Drops.Cat[]? AdventCats)
{
    internal sealed record Treasure(int TreasureId, int Rarity);

    internal sealed record SlatePiece(int PieceId);

    internal sealed record Cat(int PartyId);
}
