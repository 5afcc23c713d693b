using System.Globalization;
using System.Numerics;

namespace Orvane.Battles;

/// <summary>
/// The boss's life bar at the top of the screen. While it is shown, the wave counter is hidden and the clock moves into the bar's panel.
/// </summary>
public sealed class BossBar : Component
{
    private const double MovingTime = 0.35;
    private const float SmallClockScale = 0.66f;

    private readonly GameObject _panel = null!;
    private readonly Picture _element = null!;
    private readonly Text _name = null!;
    private readonly Text _percent = null!;
    private readonly Picture _fill = null!;

    private EnemyUnit? _boss;
    private float _shown = 1;
    private int _shownPercent = -1;
    private Vector3? _clockHome;

    /// <summary>The wave counter.</summary>
    public GameObject? Waves { get; set; }

    /// <summary>The battle clock, which shrinks and hides its own panel while the bar is shown.</summary>
    public GameObject? Clock { get; set; }
    public Vector2 ClockMove { get; set; }

    protected override void OnFrame()
    {
        if (!_boss.IsAlive() || _boss.Life <= 0)
            SetBoss(UnitManager.Instance?.FindBoss());
        if (_boss is null)
            return;

        // The bar lags behind the life so that each hit is visible.
        _shown = Math.Max(_boss.LifeRate, _shown - (float)Time.GameDelta * Math.Max(0.2f, (_shown - _boss.LifeRate) * 4));
        _fill.Fill = _shown;
        var percent = (int)Math.Ceiling(Math.Max(0, _boss.LifeRate) * 100);
        if (percent != _shownPercent)
            _percent.Content = string.Create(CultureInfo.InvariantCulture, $"{_shownPercent = percent}%");
    }

    private void SetBoss(EnemyUnit? boss)
    {
        if (boss == _boss)
            return;
        var visibilityChanged = boss is null != _boss is null;
        _boss = boss;
        if (visibilityChanged)
            SetVisible(boss is not null);
        if (boss is null)
            return;
        _shown = boss.LifeRate;
        _name.Content = boss.Enemy.SpecForm?.displayName ?? "";
        var element = boss.Status.elementType;
        _element.Object.ActiveSelf = element != ElementType.None;
        UIHelper.SetElement(_element, element);
    }

    private void SetVisible(bool isVisible)
    {
        _panel.ActiveSelf = isVisible;
        Waves?.ActiveSelf = !isVisible;
        if (Clock is null)
            return;
        _clockHome ??= Clock.LocalPosition;
        Clock.Get<Picture>()!.IsEnabled = !isVisible;
        Tween.Move(Clock, _clockHome.Value + (isVisible ? new Vector3(ClockMove, 0) : default), MovingTime, Ease.OutBack);
        Tween.Scale(Clock, new Vector3(isVisible ? SmallClockScale : 1), MovingTime, Ease.OutBack);
    }
}
