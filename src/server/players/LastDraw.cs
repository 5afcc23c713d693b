namespace Orvane.Server;

/// <summary>A player's latest gacha draw, kept for a client that exits before the response arrives.</summary>
public sealed record LastDraw(int GachaId, LastDraw.Cat[] Cats)
{
    /// <param name="GradeUpCount">The count after this copy was added.</param>
    /// <param name="IsSurplus">The cat was already at its maximum grade.</param>
    public sealed record Cat(int PartyId, bool IsNew, bool WasSold, int GradeUpCount, bool IsSurplus);
}
