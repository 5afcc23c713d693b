using System.Globalization;

namespace Orvane.Battles;

/// <summary>Shows the cost of the selected cat.</summary>
public sealed class UnitSpawnerLabel : Component
{
    private readonly Text _text = null!;

    public void SetValue(int value) => _text.Content = value.ToString(CultureInfo.InvariantCulture);
}
