namespace Orvane;

/// <summary>The values of the ship in a battle.</summary>
public sealed class DefenseLineStatus : PartyStatus
{
    /// <summary>By a treasure's rarity: the chances to become bronze, silver and gold.</summary>
    public float[][] treasureRates = [];

    public void IncreaseTreasureRate(float value)
    {
        foreach (var row in treasureRates)
        {
            for (var i = 0; i < row.Length; i++)
                row[i] *= value;
        }
    }
}
