namespace Orvane.Server;

/// <summary>What a player starts with.</summary>
internal static class NewPlayer
{
    private static readonly int[] Cats = [1, 7, 33, 24, 40, 3];

    public static Player Create(string id, string code, DateTimeOffset now)
    {
        var time = now.ToUnixTimeSeconds();
        var player = new Player
        {
            User =
            {
                Id = id,
                Code = code,
                Name = "ねこずき",
                CreatedAt = time,
                StaminaUpdatedAt = time,
                DailyMissionChangedAt = time,
                Scenarios = { [1] = 0 },
            },
            Decks = [.. Enumerable.Range(0, Deck.Count).Select(deck => new Deck { DeckId = deck })],
            TreasurePowers = [new TreasurePower { TreasurePowerId = 1 }],
            LastLoginAt = time,
        };
        foreach (var cat in Cats)
            player.AddUnit(cat, now);
        player.Decks[0].PartyIds = Cats[..Deck.Places];
        player.AddShip(1);
        foreach (var slate in new[] { 1, 6, 7, 8 })
            player.AddSlate(slate);
        return player;
    }
}
