namespace Orvane;

/// <summary>What a won battle brings.</summary>
public sealed class BattleReward;
