namespace Orvane;

/// <summary>A value that eases to a target over time, on a chosen clock. A new target starts from the current value.</summary>
public sealed class TimeEasingValue(TimeEasingValue.TimeType timeType)
{
    public enum TimeType
    {
        DefaultTime = 0,
        FixedTime = 1,
        RealTime = 2,
    }

    private float _fromValue;
    private float _toValue;
    private float _startedTime;
    private float _duration;
    private bool _initialized;

    /// <summary>Maps start, end and progress to the value.</summary>
    public Func<float, float, float, float> EasingFunction { get; set; } = EasingUtil.easeInQuad;

    public float Value => Completed ? _toValue : Progress <= 0 ? _fromValue : EasingFunction(_fromValue, _toValue, Progress);

    public float Progress => Math.Clamp((Now - _startedTime) / _duration, 0, 1);

    public bool Completed => _duration == 0 || Progress >= 1;

    public float Now
    {
        get
        {
            var time = Game.Current.Time;
            switch (timeType)
            {
                case TimeType.DefaultTime:
                    return (float)time.Game;
                case TimeType.FixedTime:
                    return (float)time.Step;
                case TimeType.RealTime:
                    return (float)time.Real;
                default:
                    Game.Current.Log.Error("wrong time type");
                    return 0;
            }
        }
    }

    public void Ease(float from, float to, float duration)
    {
        JumpTo(from);
        EaseTo(to, duration);
    }

    /// <summary>Starts easing to a target. The first target ever set applies immediately, as there is no previous value.</summary>
    public void EaseTo(float to, float duration)
    {
        _fromValue = _initialized ? Value : to;
        _initialized = true;
        _duration = duration;
        _toValue = to;
        _startedTime = Now;
    }

    public void JumpTo(float value)
    {
        _initialized = true;
        _duration = 0;
        _fromValue = _toValue = value;
    }
}
