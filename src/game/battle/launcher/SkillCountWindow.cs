using System.Globalization;

namespace Orvane.Battles;

/// <summary>How many launches the skill of the cat in the launcher still takes.</summary>
public sealed class SkillCountWindow : Component
{
    private readonly Text _skillNumber = null!;
    private readonly GameObject _skillCountWindow = null!;
    private readonly GameObject _skillCountIsZeroWindow = null!;

    /// <param name="ready">The player has asked for the skill: nothing more needs to be said.</param>
    public void SetSkillNumber(int value, bool ready)
    {
        _skillCountWindow.ActiveSelf = value >= 1;
        _skillCountIsZeroWindow.ActiveSelf = value < 1 && !ready;
        _skillNumber.Content = value.ToString(CultureInfo.InvariantCulture);
    }
}
