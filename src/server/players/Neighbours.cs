namespace Orvane.Server;

/// <summary>
/// Built-in players on every server, so that a player without friends can find a helper. They are ordinary players without a
/// device.
/// </summary>
internal static class Neighbours
{
    private const string IdPrefix = "neighbour-";

    /// <summary>The mark by which players recognise them.</summary>
    private const string NameMark = "（島民）";

    private static readonly (string Name, int Rank, int Cat, int Level, int GradeUps, int Evolutions)[] All =
    [
        ("見習い07", 2, 2, 4, 0, 0),
        ("見習い28", 3, 15, 6, 0, 0),
        ("見習い55", 5, 24, 9, 0, 0),
        ("見習い98", 7, 19, 10, 0, 0),
        ("ドングリ大王", 9, 1, 13, 0, 0),
        ("オオウエキ", 12, 14, 17, 0, 0),
        ("ロジ", 15, 36, 20, 0, 0),
        ("サラサラス", 18, 13, 24, 0, 0),
        ("ノボセーヌ", 22, 33, 28, 2, 1),
        ("ネムラナイト卿", 27, 34, 34, 0, 1),
        ("アヒルン一同", 33, 22, 40, 2, 0),
        ("vozu博士", 42, 30, 50, 0, 1),
    ];

    public static bool Contains(string playerId) => playerId.StartsWith(IdPrefix, StringComparison.Ordinal);

    /// <summary>Whether a name shows the neighbours' mark, perhaps with half-width brackets or with characters that are not seen.</summary>
    public static bool HasMark(string name) => string.Concat(name.EnumerateRunes().Where(rune => !Profile.IsBlank(rune)))
        .Replace('(', '（').Replace(')', '）').Contains(NameMark, StringComparison.Ordinal);

    /// <summary>Adds the neighbours that the database lacks and brings the others in line with the table. Follows are kept.</summary>
    public static void Install(Store store, DateTimeOffset now)
    {
        store.Begin();
        foreach (var (index, (name, rank, cat, level, gradeUps, evolutions)) in All.Index())
        {
            var id = $"{IdPrefix}{index + 1}";
            var stored = store.Load(id);
            var player = stored ?? NewPlayer.Create(id, $"9900{index + 1:D5}", now);
            (player.User.Name, player.User.Rank, player.User.LeaderPartyId) = (name + NameMark, rank, cat);
            player.FinishTutorial();
            var unit = player.Parties.Find(unit => unit.PartyId == cat) ?? player.AddUnit(cat, now);
            (unit.Level, unit.GradeUpCount, unit.EvolvedCount) = (level, gradeUps, evolutions);
            if (stored is null)
                store.Add(player);
            else
                store.Save(player);
        }
        store.Commit();
    }
}
