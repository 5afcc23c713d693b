namespace Orvane;

/// <summary>How hard a chapter or an enemy is.</summary>
public enum Difficulty
{
    Biginner = 0,
    Intermediate = 1,
    Advanced = 2,
    Expert = 3,
    Hell = 4,
}
