namespace Orvane;

/// <summary>
/// The points in a unit's life at which effects start and end, in order. An effect starts at its start timing or any later one.
/// </summary>
public enum UnitTiming
{
    Started = 0,
    Striked = 1,
    StrikedFriend = 2,
    FinishedStrike = 3,
    SpecialCombat = 4,

    /// <summary>Life has dropped below a quarter.</summary>
    Dying = 5,
    None = int.MaxValue,
}
