namespace Orvane.Battles;

/// <summary>A unit's life bar and element icon.</summary>
public sealed class LifeGauge : Component
{
    /// <summary>The life fraction below which the bar changes colour.</summary>
    private const float LowLifeRate = 0.25f;
    private const double Duration = 0.4;

    private readonly Picture _valueImage = null!;
    private readonly Sprite? _pinchBar;
    private readonly Picture? _renderer;

    private float _value = -1;
    private Sprite? _defaultBar;
    private Sprite[] _elementBgs = [];

    /// <param name="elementBgs">The element icons, indexed by <see cref="ElementType"/>.</param>
    public void Initialize(Sprite[] elementBgs) => _elementBgs = elementBgs;

    public void SetElement(ElementType type)
    {
        if (_renderer is not null)
            _renderer.Sprite = _elementBgs.ElementAtOrDefault((int)type);
    }

    /// <param name="value">The remaining fraction.</param>
    public void SetValue(float value, bool immediately)
    {
        _defaultBar ??= _valueImage.Sprite;
        value = Math.Clamp(value, 0, 1);
        if (value == _value)
            return;
        _value = value;
        if (immediately)
            Show(value);
        else
            Tween.Value(this, _valueImage.Fill, value, Duration, Ease.InOutQuad, Show, clock: Clock.Real);
        if (_pinchBar is not null)
            _valueImage.Sprite = value < LowLifeRate ? _pinchBar : _defaultBar;
    }

    private void Show(float value) => _valueImage.Fill = value;
}
