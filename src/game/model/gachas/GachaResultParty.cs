namespace Orvane;

/// <summary>One drawn unit, as the draw animation and the result screen show it.</summary>
public sealed class GachaResultParty
{
    /// <summary>The owned unit after the draw.</summary>
    public required Party Party { get; init; }

    /// <summary>The player had never obtained this unit.</summary>
    public bool IsNew { get; init; }

    /// <summary>The player had obtained this unit before and sold it.</summary>
    public bool Selled { get; init; }

    /// <summary>The unit's grade-up count right after this copy was added.</summary>
    public int Count { get; init; }

    /// <summary>The unit was already at its maximum grade, so this copy became a present or coins.</summary>
    public bool IsMaxGradeUp { get; init; }
}
