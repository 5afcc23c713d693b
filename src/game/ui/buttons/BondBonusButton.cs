namespace Orvane.Commons;

/// <summary>The component of kit/bond_button: its badge counts the bond bonuses that a group of units forms.</summary>
public sealed class BondBonusButton : Component
{
    private readonly GameObject _bondBadge = null!;
    private readonly Text _bondBadgeText = null!;
    private Action? _onPress;

    public void Set(IReadOnlyCollection<Party?> parties, Action? onPress)
    {
        UIHelper.SetBadge(_bondBadge, _bondBadgeText, BondBonusForm.CalculateDeck(parties).Count);
        _onPress = onPress;
    }

    public void OnPress() => _onPress?.Invoke();
}
