namespace Orvane.Bench;

/// <summary>A battle of the journey.</summary>
/// <param name="Leg">The <see cref="MainQuest.Leg"/> at that time, also for a battle elsewhere.</param>
/// <param name="CatLevel">The average level of the deck.</param>
internal sealed record BattleEntry(int Day, string Leg, int Chapter, BattlePurpose Purpose, bool IsWon, int Rank, int CatLevel);

internal enum BattlePurpose
{
    /// <summary>The next chapter of the main quest.</summary>
    Advance,

    /// <summary>A cleared chapter again, for coins and experience.</summary>
    Training,
    Event,
}
