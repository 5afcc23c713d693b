using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

public sealed class SlatePieceForm : Form
{
    [NonDependency]
    private readonly SlateContainer _slate = new();

    /// <summary>Where it drops.</summary>
    [NonDependency]
    private readonly StageContainer _area = new();

    /// <summary>The image shown on the slate.</summary>
    private readonly SpriteContainer _icon = new();
    private readonly SpriteContainer _itemIcon = new();

    /// <summary>The piece's number on its slate, from 1.</summary>
    public readonly int orderNum;

    public SlateForm? Slate => _slate.Form;
    public Area? Area => _area.Form as Area;
    public Sprite? Icon => _icon.Asset;
    public Sprite? ItemIcon => _itemIcon.Asset;
    public string DisplayName => $"{Slate?.displayName}[{orderNum}]";

    /// <summary>Rolls for a drop with the given probability.</summary>
    public bool CanGain(float rate) => Game.Current.Random.NextSingle() < rate;
}

public sealed class SlatePieceContainer : Container<SlatePieceForm>;

public sealed class SlatePieceContainers : Containers<SlatePieceContainer, SlatePieceForm>;
