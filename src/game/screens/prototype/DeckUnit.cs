using System.Globalization;

namespace Orvane.Prototype;

/// <summary>A tile of the developer deck screens: a cat with its cost and level.</summary>
public sealed class DeckUnit : Component
{
    private static readonly Color FocusColor = new(1, 0.85f, 0.3f);

    /// <summary>Indexed by element.</summary>
    private readonly Sprite[] _frames = null!;

    private readonly Text _cost = null!;
    private readonly Text _level = null!;
    private readonly GameObject _character = null!;
    private readonly GameObject _deckNumberFrame = null!;
    private readonly Text _deckNumber = null!;

    /// <summary>Null for an empty slot.</summary>
    public Party? Party { get; private set; }
    public Button Button => Object.Get<Button>()!;

    public void SetCharacter(Party? party)
    {
        Party = party;
        Object.Get<Picture>()!.Sprite = _frames[(int)(party?.SpecForm.elementType ?? ElementType.None)];
        _character.DestroyChildren();
        _cost.Content = party?.Status.cost.ToString(CultureInfo.InvariantCulture) ?? "";
        SetLevel(party?.Level);
        party?.SpecForm.FlipbookRef.Create(_character)?.Play("idle", times: 0);
    }

    public void SetLevel(int? level) => _level.Content = level is null ? "" : string.Create(CultureInfo.InvariantCulture, $"Lv.{level}");

    /// <param name="index">The cat's slot in the deck, or -1 if it is not in the deck.</param>
    public void SetDeckIndex(int index)
    {
        _deckNumberFrame.ActiveSelf = index >= 0;
        _deckNumber.Content = (index + 1).ToString(CultureInfo.InvariantCulture);
    }

    public void SetFocus(bool on) => Object.Get<Picture>()!.Color = on ? FocusColor : Color.White;
}
