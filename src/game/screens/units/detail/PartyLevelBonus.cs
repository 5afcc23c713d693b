namespace Orvane.PartyDetails;

/// <summary>A row that shows a level bonus as obtained, still to come, or beyond the unit's level cap.</summary>
public sealed class PartyLevelBonus : Component
{
    private readonly Text _title = null!;
    private readonly Text _levelText = null!;
    private readonly GameObject _gotIcon = null!;
    private readonly GameObject _yetIcon = null!;
    private readonly GameObject _lockIcon = null!;
    private readonly Picture _bg = null!;
    private readonly Color _obtainedColor;
    private readonly Color _pendingColor;

    public void SetLevelBonus(PartyLevelBonusForm.Bonus bonus, int charaLevel, int maxLevel, Color background)
    {
        var isObtained = charaLevel >= bonus.Level;
        _gotIcon.ActiveSelf = isObtained;
        _yetIcon.ActiveSelf = !isObtained;
        _lockIcon.ActiveSelf = maxLevel < bonus.Level;
        PartyHelper.SetLevel(_levelText, bonus.Level);
        PartyHelper.SetBonusLevelTitle(_title, bonus, isObtained);
        _title.Color = isObtained ? _obtainedColor : _pendingColor;
        _bg.Color = background;
    }

    /// <summary>Shows the bonus as obtained.</summary>
    public void SetMaxLevelBonus(PartyLevelBonusForm.Bonus bonus, Color background) =>
        SetLevelBonus(bonus, bonus.Level, bonus.Level, background);
}
