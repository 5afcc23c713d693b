namespace Orvane.Server;

/// <summary>What a player starts with.</summary>
internal static class NewPlayer
{
    /// <summary>The mission counter for the kinds of cats that the player has met.</summary>
    private const int CatalogueCounter = 6;

    private static readonly int[] Cats = [1, 7, 33, 24, 40, 3];
    private static readonly int[] Slates = [1, 6, 7, 8];
    private static readonly int[] Missions = [1, 2, 3, 91, 95, 118, 134, 169, 176];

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
                Scenarios = { [Profile.Tutorial] = 0 },
            },
            Decks = [.. Enumerable.Range(0, Deck.Count).Select(deck => new Deck { DeckId = deck })],
            Missions = [.. Missions.Select(mission => new Mission { MissionId = mission, CreatedAt = time })],
            Achievements = { [CatalogueCounter] = Cats.Length },
            LastLoginAt = time,
        };
        foreach (var cat in Cats)
            player.AddUnit(cat, now);
        player.Decks[0].PartyIds = Cats[..Deck.SlotCount];
        player.AddShip(1);
        player.AddTreasurePower(1);
        foreach (var slate in Slates)
            player.AddSlate(slate);
        return player;
    }
}
