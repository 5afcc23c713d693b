using System.Globalization;
using Orvane.Testing;

namespace Orvane.Bench;

/// <summary>The cats and the ship that a chapter is balanced for, as listed in teams.csv.</summary>
internal sealed record Team(int Chapter, int CatLevel, int ShipLevel, int[] Deck)
{
    public static IEnumerable<Team> LoadAll() =>
        from line in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "teams.csv")).Skip(1)
        let numbers = Array.ConvertAll(line.Split(',', ' '), text => int.Parse(text, CultureInfo.InvariantCulture))
        select new Team(numbers[0], numbers[1], numbers[2], numbers[3..]);

    public BattleGame Start(int seed) => new(Chapter, seed, CatLevel, prepare: data =>
    {
        BattleGame.SetDeck(data, Deck);
        data.Ships.Current!.levels = [.. Enumerable.Repeat(ShipLevel, ShipEquipment.Count)];
    });
}
