/*
 * Models an owned treasure and the random roll that raises its rarity. The rarity's number serves
 * as a multiplier in PowerRate, as a row index in Choice and as the value sent to the server.
 */
using Orvane.Belongings;

namespace Orvane;

public enum TreasureRarityType
{
    None = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
}

/// <summary>A treasure that the player owns. Its rarity never decreases.</summary>
public sealed class Treasure : FormAccessible<TreasureContainer, TreasureForm>
{
    public Treasure() { }

    public Treasure(int id) => Id = id;

    public Treasure(int id, TreasureRarityType rarity)
    {
        Id = id;
        Rarity = rarity;
    }

    public Treasure(int id, int rarity)
        : this(id, (TreasureRarityType)rarity) { }

    public TreasureRarityType Rarity { get; set; }

    /// <summary>
    /// Gold gives 3 * 0.1 = 0.3.
    /// </summary>
    public float PowerRate => (int)Rarity * 0.1f;

    /// <summary>Rolls for a rarity upgrade and applies it.</summary>
    /// <returns>The new rarity, or 0 if it is unchanged.</returns>
    public int Choice(DefenseLineStatus status)
    {
        if (Rarity == TreasureRarityType.Gold)
            return 0;
        // Has to come before the loop, which reads its rates from the same status.
        if (TimeCampaignHelper.isEnabled(TimeCampaignType.TreasureReward))
            status.IncreaseTreasureRate(1.5f);
        var draw = Game.Current.Random.NextSingle();
        var sum = 0f;
        foreach (var (index, rate) in status.treasureRates[(int)Rarity].Index())
        {
            // The rates add up to a running limit: with 0.3 and 0.2, a draw of 0.35 passes 0.3 but
            // is below 0.5, so index 1 gives Silver.
            sum += rate;
            if (draw >= sum)
                continue;
            Rarity = (TreasureRarityType)(index + 1);
            return index + 1;
        }
        // Reached when the draw is not below the sum of the rates.
        return 0;
    }

    public Dictionary<string, object> CreateParameter() =>
        new() { ["treasure_id"] = Id, ["treasure_power_id"] = Form?.TreasurePower?.id ?? 0, ["rarity"] = (int)Rarity };
}
