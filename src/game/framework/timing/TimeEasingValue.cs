namespace Orvane;

/// <summary>A number that travels to its target in a given time on the clock of its choice. A new target is reached from where it is.</summary>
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

    /// <summary>Start, end and progress give the value.</summary>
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

    /// <summary>The very first target is there at once: there is nowhere to come from.</summary>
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
