/*
 * Keeps a slate's id and its found pieces, and converts both to and from the server's format.
 * Parse reads the same two keys that CreateParameter writes.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A slate that the player has unlocked, with the pieces found so far.</summary>
public sealed class Slate : FormAccessible<SlateContainer, SlateForm>, IParameterable
{
    private readonly SlatePieceBelongings _slatePieces = new();

    public Slate() { }

    public Slate(int id) => Id = id;

    public SlatePieceBelongings SlatePieces => _slatePieces;

    /// <summary>
    /// Compares only the number of pieces, not which ones they are.
    /// </summary>
    public bool isCompleted() => _slatePieces.Count == Consts.SlatePieceCount;

    public void AddSlatePiece(SlatePieceForm piece) => _slatePieces.Add(piece);

    public Dictionary<string, object> CreateParameter() => new()
    {
        ["slate_id"] = Id,
        ["piece_ids"] = _slatePieces.Belongings.Select(piece => (object)piece.Id).ToList(),
    };

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("slate_id");
        // Without this, pieces held before the call would remain beside the server's.
        _slatePieces.Clear();
        foreach (var id in data.Ints("piece_ids"))
            _slatePieces.Add(id);
    }
}
