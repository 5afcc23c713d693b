namespace Orvane;

/// <summary>
/// The moments of a unit at which effects start and end, in their order. An effect starts at the first moment that is not before its
/// start timing.
/// </summary>
public enum UnitTiming
{
    Started = 0,
    Striked = 1,
    StrikedFriend = 2,
    FinishedStrike = 3,
    SpecialCombat = 4,

    /// <summary>A quarter of the life is left.</summary>
    Dying = 5,
    None = int.MaxValue,
}
