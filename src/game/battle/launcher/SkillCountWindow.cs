using System.Globalization;

namespace Orvane.Battles;

/// <summary>Shows how many launches remain until the selected cat's skill is charged.</summary>
public sealed class SkillCountWindow : Component
{
    private readonly Text _skillNumber = null!;
    private readonly GameObject _skillCountWindow = null!;
    private readonly GameObject _skillCountIsZeroWindow = null!;

    /// <param name="ready">True once the player has armed the skill, which hides the hint.</param>
    public void SetSkillNumber(int value, bool ready)
    {
        _skillCountWindow.ActiveSelf = value >= 1;
        _skillCountIsZeroWindow.ActiveSelf = value < 1 && !ready;
        _skillNumber.Content = value.ToString(CultureInfo.InvariantCulture);
    }
}
