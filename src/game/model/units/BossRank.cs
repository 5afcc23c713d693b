namespace Orvane;

/// <summary>Every unit that is not a boss is a junior. Among the player's units only the ship counts as a boss.</summary>
public enum BossRank
{
    Junior = 0,
    Boss = 1,
}
