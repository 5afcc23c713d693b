namespace Orvane.Server;

/// <summary>
/// Built-in players on every server, so that a player without friends can find a helper. They are ordinary players without a
/// device.
/// </summary>
internal static class Neighbours
{
    private const string IdPrefix = "neighbour-";

    private static readonly (string Name, int Rank, int Cat, int Level)[] All =
    [
        ("ユズこしょう", 3, 7, 6),
        ("ハルマキ船長", 8, 33, 12),
        ("むぎ茶", 5, 24, 9),
        ("こたつ三世", 15, 40, 22),
        ("たまのパパ", 11, 3, 16),
        ("にぼし", 2, 1, 4),
        ("おもちとネコ", 22, 33, 30),
        ("ヨルノネコ", 18, 7, 25),
    ];

    public static bool Contains(string playerId) => playerId.StartsWith(IdPrefix, StringComparison.Ordinal);

    public static void AddMissing(Store store, DateTimeOffset now)
    {
        store.Begin();
        for (var i = 0; i < All.Length; i++)
        {
            var id = $"{IdPrefix}{i + 1}";
            if (store.Load(id) is not null)
                continue;
            var (name, rank, cat, level) = All[i];
            var player = NewPlayer.Create(id, $"9900{i + 1:D5}", now);
            player.User.Name = name;
            player.User.Rank = rank;
            player.FinishTutorial();
            player.User.LeaderPartyId = cat;
            player.OwnedUnit(cat).Level = level;
            store.Add(player);
        }
        store.Commit();
    }
}
