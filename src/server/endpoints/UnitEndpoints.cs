namespace Orvane.Server;

internal sealed class UnitEndpoints : Endpoints
{
    [Path("/parties/find")]
    public object Find() => new { parties = Player.Parties };

    [Path("/decks/find")]
    public object FindDecks() => new { decks = Player.Decks };

    [Path("/ships/find")]
    public object FindShips() => new { ships = Player.Ships };
}
