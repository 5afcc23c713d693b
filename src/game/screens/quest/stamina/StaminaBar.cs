/*
 * Shows the player's AP as a gauge and labels, read anew from GameData twice a second. Create sets
 * the first state at once, and the loop that OnEnabled starts calls Refresh from then on.
 */
namespace Orvane;

/// <summary>An AP gauge with the time to the next point, for screens that have no header.</summary>
public sealed class StaminaBar : Component
{
    private const double RefreshInterval = 0.5;

    private readonly Picture _staminaGauge = null!;
    private readonly Text _staminaLabel = null!;
    private readonly Text _staminaNowLabel = null!;

    /// <summary>
    /// The fill that the gauge is heading for. Refresh compares with this and not with the gauge,
    /// which lags while a tween runs, so an unchanged value starts no second tween.
    /// </summary>
    private float _targetFill;

    private static Stamina Stamina => GameData.Instance.Player.Stamina;
    private static float Fill => Math.Clamp(Stamina.Rate(), 0, 1);

    public static StaminaBar Create(GameObject parent)
    {
        var bar = GlobalAssets.Instantiate<StaminaBar>("StaminaBarPrefab", parent);
        // Both are set together, so that the first Refresh has no jump to animate.
        bar._staminaGauge.Fill = bar._targetFill = Fill;
        bar.Refresh();
        return bar;
    }

    protected override void OnEnabled() => Start(KeepRefreshing());

    private IEnumerator<Wait> KeepRefreshing()
    {
        var pause = Wait.Seconds(RefreshInterval);
        while (true)
        {
            yield return pause;
            Refresh();
        }
    }

    private void Refresh()
    {
        if (_targetFill != Fill)
        {
            _targetFill = Fill;
            Tween.Value(this, _staminaGauge.Fill, _targetFill, RefreshInterval, Ease.InOutQuad, OnUpdateStaminaValue);
        }
        UIHelper.SetStamina(_staminaNowLabel, _staminaLabel, Stamina);
    }

    private void OnUpdateStaminaValue(float fill) => _staminaGauge.Fill = fill;
}
