/*
 * Fills one contents object from either of two row templates, so a group can list rewards or units
 * below its heading. The caller supplies the binding of a reward row, while unit rows are bound
 * here.
 */
namespace Orvane.Commons;

/// <summary>A heading above rows of rewards or units.</summary>
public sealed class EventRewardGroup : Component
{
    private readonly Text _heading = null!;
    private readonly GameObject _contents = null!;
    private readonly Template _rewardRow = null!;
    private readonly Template _unitRow = null!;

    public string Heading
    {
        set => _heading.Content = value;
    }

    public void SetRewards<T>(IEnumerable<T> rewards, Action<EventRewardRow, T> bind) =>
        ListHelper.Fill(_contents, _rewardRow, rewards, bind, name: _ => "Reward");

    public void SetUnits(IEnumerable<Party> units, bool showsBonus) =>
        ListHelper.Fill(
            _contents, _unitRow, units, (UnitPanel row, Party unit) => row.Set(unit, showsBonus), name: unit => $"Unit{unit.Id}");

    /// <summary>Draws the group's panel and heading half transparent.</summary>
    public void Fade()
    {
        Object.Get<Picture>()!.Color = Color.White.WithAlpha(0.5f);
        // The heading keeps its own colour and changes its alpha, whereas the panel's tint is
        // replaced by a half transparent white.
        _heading.Color = _heading.Color.WithAlpha(0.5f);
    }
}
