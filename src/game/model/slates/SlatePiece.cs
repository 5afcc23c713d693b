/*
 * Represents one found piece by its id, and takes its icon and its slate from the form.
 */
using Orvane.Belongings;

namespace Orvane;

public sealed class SlatePiece : FormAccessible<SlatePieceContainer, SlatePieceForm>, IIconAccessible
{
    public SlatePiece() { }

    public SlatePiece(int id) => Id = id;

    public Sprite? Icon => Form?.ItemIcon;

    /// <summary>Always 1: each piece is unique.</summary>
    public int BelongingCount => 1;

    /// <summary>
    /// The slate id is 0 when no slate can be resolved.
    /// </summary>
    public Dictionary<string, object> CreateParameter() => new() { ["piece_id"] = Id, ["slate_id"] = Form?.Slate?.id ?? 0 };
}
