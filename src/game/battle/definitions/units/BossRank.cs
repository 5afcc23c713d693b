namespace Orvane;

/// <summary>Whoever is no boss is a junior. Among the player's units only the ship counts as a boss.</summary>
public enum BossRank
{
    Junior = 0,
    Boss = 1,
}
