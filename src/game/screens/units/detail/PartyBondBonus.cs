namespace Orvane.PartyDetails;

/// <summary>A row that names one of a unit's bond bonuses and the number of members that it needs.</summary>
public sealed class PartyBondBonus : Component
{
    private const float EmptyOpacity = 0.25f;

    private readonly Text _title = null!;
    private readonly Text _necessaryCount = null!;
    private readonly GameObject _icon = null!;
    private readonly Picture _bg = null!;

    /// <summary>A null bonus leaves the row empty and faint.</summary>
    public void Set(BondBonusForm? bondBonus, Color background)
    {
        _title.Content = bondBonus?.displayName ?? "";
        _necessaryCount.Content = bondBonus is null ? "" : $"{bondBonus.NecessaryCount}匹";
        _icon.ActiveSelf = bondBonus is not null;
        _bg.Color = bondBonus is null ? background.WithAlpha(EmptyOpacity) : background;
    }
}
