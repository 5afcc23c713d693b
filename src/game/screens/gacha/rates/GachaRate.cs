using Orvane.Gachas;

namespace Orvane.GachaDetails;

/// <summary>The lines with the rate of each rarity, each on its own plate.</summary>
public sealed class GachaRate : Component
{
    private readonly Text[] _contents = null!;

    /// <summary>Lists the groups in reverse order. Those for which there is no line are left out.</summary>
    public void SetText(IReadOnlyList<GachaGroupDetail> groups)
    {
        foreach (var (index, line) in _contents.Index())
        {
            line.Object.Parent!.ActiveSelf = index < groups.Count;
            if (index < groups.Count && groups[^(index + 1)] is var group)
                line.Content = $"{group.groupName}  {group.probability}";
        }
    }
}
