using System.Globalization;

namespace Orvane.Battles;

/// <summary>How many launches a cat's skill still takes; then that it can be used, and that it will be.</summary>
public sealed class SkillGauge : Component
{
    private readonly GameObject _counting = null!;
    private readonly Text _skillNumber = null!;
    private readonly Picture _gauge = null!;

    /// <summary>The skill is charged.</summary>
    private readonly Animator _skillOkAnimator = null!;

    /// <summary>The next launch uses it.</summary>
    private readonly Animator _skillGoAnimator = null!;

    private (int Value, int Max, bool IsReady) _shown = (-1, -1, false);

    /// <param name="value">Launches that are missing.</param>
    /// <param name="ready">The player has asked for the skill.</param>
    /// <returns>Whether he has done so just now.</returns>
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
