using System.Globalization;

namespace Orvane.Prototype;

/// <summary>A cat of the deck, with what it costs.</summary>
public sealed class DeckUnit : Component
{
    private readonly Text _cost = null!;
    private readonly Text _level = null!;
    private readonly GameObject _character = null!;

    public void SetCharacter(Party party)
    {
        party.SpecForm.FlipbookRef.Create(_character)?.Play("idle", times: 0);
        _cost.Content = party.Status.cost.ToString(CultureInfo.InvariantCulture);
        _level.Content = string.Create(CultureInfo.InvariantCulture, $"Lv.{party.Level}");
    }
}
