namespace Orvane;

/// <summary>The rewards of a won battle.</summary>
public sealed class BattleReward;
