namespace Orvane.Belongings;

/// <summary>The slates whose pieces the player can find.</summary>
public sealed class SlateBelongings : FormBelongings<SlateForm, Slate>
{
    /// <summary>Adds a piece, and its slate if that is missing.</summary>
    public void Add(SlatePieceForm piece)
    {
        if (piece.Slate is { } slate)
            Add(slate).AddSlatePiece(piece);
    }

    /// <summary>The slates that the collection shows: those of running world events, then those of the normal quest.</summary>
    public List<Slate> FindListed() =>
    [
        .. Belongings
            .Where(slate => slate.Form?.Quest is { QuestType: QuestType.Normal or QuestType.WorldEvent } quest
                && quest.InDuration(ServerTime.Now))
            .OrderBy(slate => slate.Form!.QuestType == QuestType.Normal),
    ];

    public bool Exist(SlatePieceForm piece) => piece.Slate is { } slate && Find(slate)?.SlatePieces.Contains(piece) == true;

    public bool ExistAll(IEnumerable<SlatePieceForm> pieces) => pieces.All(Exist);
}

public sealed class SlatePieceBelongings : FormBelongings<SlatePieceForm, SlatePiece>;
