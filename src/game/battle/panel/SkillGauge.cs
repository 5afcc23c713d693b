using System.Globalization;

namespace Orvane.Battles;

/// <summary>A slot's skill mark, with three states: charging, charged and armed.</summary>
public sealed class SkillGauge : Component
{
    private readonly GameObject _counting = null!;
    private readonly Text _skillNumber = null!;
    private readonly Picture _gauge = null!;

    /// <summary>Shown when the skill is charged.</summary>
    private readonly Animator _skillOkAnimator = null!;

    /// <summary>Shown when the skill is armed.</summary>
    private readonly Animator _skillGoAnimator = null!;

    private (int Value, int Max, bool IsReady) _shown = (-1, -1, false);

    /// <param name="value">Launches until the skill is charged.</param>
    /// <param name="ready">Whether the player has armed the skill.</param>
    /// <returns>True if the skill has just been armed.</returns>
    public bool SetSkillNumber(int value, int max, bool ready)
    {
        if (_shown == (value, max, ready))
            return false;
        var wasReady = _shown.IsReady;
        _shown = (value, max, ready);
        _counting.ActiveSelf = value >= 1;
        _skillOkAnimator.Object.ActiveSelf = value < 1 && !ready;
        _skillGoAnimator.Object.ActiveSelf = value < 1 && ready;
        _gauge.Fill = 1 - Math.Clamp((float)value / max, 0, 1);
        _skillNumber.Content = string.Format(CultureInfo.InvariantCulture, GameText.Instance.sceneBattleSkillCount, value);
        return value < 1 && ready && !wasReady;
    }
}
