namespace Orvane.BondBonusListPopups;

/// <summary>One bond bonus, with those units of a group that belong to it.</summary>
public sealed class BondBonusPanel : Component
{
    private readonly Text _title = null!;
    private readonly Text _description = null!;
    private readonly UnitTile[] icons = null!;

    public void Set(BondBonusForm bonus, IEnumerable<Party?> parties)
    {
        _title.Content = bonus.displayName;
        _description.Content = bonus.Description;
        var members = parties.OfType<Party>().Where(party => bonus.PartyIds.Contains(party.Id)).Distinct().ToList();
        foreach (var (index, icon) in icons.Index())
        {
            icon.Set(members.ElementAtOrDefault(index)?.SpecForm);
            icon.Object.ActiveSelf = index < members.Count;
        }
    }
}
