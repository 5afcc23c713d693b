/*
 * Fills a scrolling list with the player's units and shows how many there are. A press and a long
 * press do the same here, as there is nothing to select.
 */
namespace Orvane.PartyLists;

/// <summary>The view of the unit list. An icon opens the unit's detail popup.</summary>
public sealed class PartyList : RootObject
{
    private readonly ScrollingPartyList _list = null!;
    private readonly Text _countText = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var parties = GameData.Instance.Parties.Belongings;
        _list.SetPartyIcons(parties, new UIEvent<PartyIcon> { onPress = SwitchToPartyDetail, onLongPress = SwitchToPartyDetail });
        // Counts the belongings and not the visible icons, so a filter does not lower the number.
        _countText.Content = $"{parties.Length}匹";
        ShowLocks();
        base.WillAppear(parameter, completion);
    }

    /// <summary>
    /// Needs the icons, so it must follow SetPartyIcons. It changes only the lock marks and leaves
    /// the order as it is.
    /// </summary>
    public void ShowLocks()
    {
        foreach (var icon in _list.Icons)
            icon.SetLock(icon.Party!.isProrected);
    }

    private void SwitchToPartyDetail(PartyIcon icon) => PartyDetailController.Show(icon.Party!, isMine: true);
}
