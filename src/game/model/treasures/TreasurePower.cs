/*
 * Groups the treasures of one power and derives its strength from their rarities. PowerRate is
 * computed on first use and cached; Values scales the form's numbers by it. AddTreasure drops the
 * cache, and Parse rebuilds the collection through AddTreasure.
 */
using System.Globalization;
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>The player's treasures of one world and the ship bonus they give.</summary>
public sealed class TreasurePower : FormAccessible<TreasurePowerContainer, TreasurePowerForm>, IParameterable
{
    /// <summary>
    /// Can mark an empty cache because a computed rate is zero or more.
    /// </summary>
    private const float NotComputed = -1;

    private readonly TreasureBelongings _treasures = new();
    private float _powerRate = NotComputed;

    public TreasurePower() { }

    public TreasurePower(int id) => Id = id;

    /// <summary>0.1 per rarity step of each treasure, plus 0.1 once all three have been found.</summary>
    public float PowerRate
    {
        get
        {
            if (_powerRate >= 0)
                return _powerRate;
            var treasures = _treasures.Belongings;
            var steps = treasures.Sum(treasure => (int)treasure.Rarity);
            // Three golds make 9 steps, and this extra one makes 10, so the rate is 1.0 and the
            // effects reach their full values.
            if (treasures.Length == Consts.TreasureCount
                && Array.TrueForAll(treasures, treasure => treasure.Rarity != TreasureRarityType.None))
                steps++;
            return _powerRate = steps * 0.1f;
        }
    }

    /// <summary>The strength of each of the power's effects.</summary>
    public float[] Values =>
        Form is { Effects.Length: > 0 } form ? [.. form.Values.Take(form.Effects.Length).Select(value => value * PowerRate)] : [];

    /// <summary>
    /// Call this after changing the rarity of a treasure held here: the treasure does not notify
    /// its power, so the old rate would stay cached.
    /// </summary>
    public void Initialize() => _powerRate = NotComputed;

    public void AddTreasure(Treasure treasure)
    {
        _treasures.Add(treasure);
        Initialize();
    }

    public Treasure? FindTreasure(TreasureForm form) => _treasures.Find(form);

    public Dictionary<string, object> CreateParameter() => new()
    {
        ["treasure_power_id"] = Id,
        ["treasures"] = _treasures.Belongings.ToDictionary(
            treasure => treasure.Id.ToString(CultureInfo.InvariantCulture), treasure => (object)(int)treasure.Rarity),
    };

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("treasure_power_id");
        // Adding keeps the higher rarity of a treasure already owned, so without clearing, an old
        // rarity could win over the server's.
        _treasures.Clear();
        foreach (var (id, rarity) in data.IntMap("treasures"))
            AddTreasure(new Treasure(id, rarity));
    }
}
