using System.Globalization;

namespace Orvane.Battles;

/// <summary>A label for the number of launches that are left.</summary>
public sealed class SpawnLimitedCount : Component
{
    private readonly Text _countText = null!;

    public void SetCount(int count) => _countText.Content = Math.Max(0, count).ToString(CultureInfo.InvariantCulture);
}
