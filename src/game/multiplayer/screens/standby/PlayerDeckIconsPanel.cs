using System.Numerics;

namespace Orvane.RoomStandBys;

/// <summary>The five slots of one deck. A selected icon is raised.</summary>
public sealed class PlayerDeckIconsPanel : Component
{
    private const float SelectedRise = 15;

    private readonly GameObject[] _slots = null!;

    private PartyIcon[] _icons = [];

    /// <summary>In slot order.</summary>
    public Party[] SelectedParties => [.. _icons.Where(icon => icon.Selected).Select(icon => icon.Party!)];

    public static void Toggle(PartyIcon icon)
    {
        icon.Selected = !icon.Selected;
        icon.Object.LocalPosition = new Vector3(0, icon.Selected ? SelectedRise : 0, 0);
        icon.ShowCheck(icon.Selected);
    }

    public void Set(Party?[] parties, UIEvent<PartyIcon> press)
    {
        _icons = [.. parties.Zip(_slots, (party, slot) => PartyIcon.Create(party, slot, press))];
        foreach (var icon in _icons)
            icon.ShowCheck(false);
    }

    public void SelectFirst(int count)
    {
        foreach (var icon in _icons.Where(icon => icon.Party is not null).Take(count))
            Toggle(icon);
    }
}
