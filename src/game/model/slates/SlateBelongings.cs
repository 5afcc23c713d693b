namespace Orvane.Belongings;

/// <summary>The slates whose pieces the player can find.</summary>
public sealed class SlateBelongings : FormBelongings<SlateForm, Slate>
{
    /// <summary>Adds a slate; one that is there keeps its pieces.</summary>
    public override Slate Add(int id) => Find(id) ?? base.Add(id);

    public void Add(IEnumerable<SlateForm> forms)
    {
        foreach (var form in forms)
            Add(form);
    }

    /// <summary>Adds a piece, and its slate if that is missing.</summary>
    public void Add(SlatePieceForm piece)
    {
        if (piece.Slate is { } slate)
            Add(slate).AddSlatePiece(piece);
    }

    public bool Exist(SlatePieceForm piece) => piece.Slate is { } slate && Find(slate)?.SlatePieces.Contains(piece) == true;

    public bool ExistAll(IEnumerable<SlatePieceForm> pieces) => pieces.All(Exist);

    public void Remove(Slate slate) => Remove(slate.Id);

    /// <summary>Takes over the server's list.</summary>
    public void Set(IEnumerable<Slate> slates)
    {
        Clear();
        foreach (var slate in slates)
            Add(slate);
    }
}

public sealed class SlatePieceBelongings : FormBelongings<SlatePieceForm, SlatePiece>
{
    public override SlatePiece Add(int id) => Find(id) ?? base.Add(id);

    public void Remove(SlatePiece piece) => Remove(piece.Id);
}
