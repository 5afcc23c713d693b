using Orvane.Assets;
using Orvane.Belongings;

namespace Orvane;

public sealed class SlatePiece : IFormAccessible, IIconAccessible
{
    private readonly SlatePieceContainer _form = new();

    public SlatePiece() { }

    public SlatePiece(int id) => Id = id;

    public int Id
    {
        get => _form.Id;
        set => _form.Set(value);
    }

    public SlatePieceForm? Form
    {
        get => _form.Form;
        set => _form.Set(value);
    }

    public Form? BelongingForm
    {
        get => Form;
        set => Form = value as SlatePieceForm;
    }

    public Sprite? Icon => Form?.ItemIcon;

    /// <summary>There is one of each.</summary>
    public int BelongingCount => 1;

    public Dictionary<string, object> CreateParameter() => new() { ["piece_id"] = Id, ["slate_id"] = Form?.Slate?.id ?? 0 };
}
