namespace Orvane.Engine;

/// <summary>
/// Counts the wheel's movement in whole steps, for what cannot move by fractions, such as pages: one per notch of a mouse wheel and one
/// per swipe on a trackpad. A swipe arrives as many fractions of a notch, and the system lets it glide on for a second or longer.
/// </summary>
public sealed class WheelSteps
{
    /// <summary>Movements that are further apart, in seconds, belong to different swipes.</summary>
    private const double Pause = 0.15;

    /// <summary>For so many seconds, slow fingers or a fine wheel may rest before they complete a step.</summary>
    private const double Rest = 1;

    /// <summary>For so many seconds after its step, a swipe may still become faster.</summary>
    private const double AccelerationTime = 0.3;

    /// <summary>The speed is averaged over about so many seconds.</summary>
    private const double SpeedTime = 0.05;

    /// <summary>Eight eighths of a notch may add up to a little less than one.</summary>
    private const float WholeNotch = 0.99f;

    private float _sum;

    /// <summary>The recent movement, in which an event counts less the older it is.</summary>
    private float _speed;
    private float _slowest;
    private double _movedAt = double.NegativeInfinity;
    private double? _steppedAt;

    /// <summary>Returns 1 for a step towards the start, -1 for one towards the end, and otherwise 0.</summary>
    /// <param name="notches">See <see cref="PointerEvent.WheelNotches"/>.</param>
    /// <param name="now">The real time in seconds.</param>
    public int Move(float notches, double now)
    {
        if (now > _movedAt + (_steppedAt is null ? Rest : Pause) || notches * _sum < 0 || IsNextSwipe(MathF.Abs(notches), now))
            (_sum, _steppedAt) = (0, null);
        _movedAt = now;
        if (_sum == 0 && float.IsInteger(notches))
            return Math.Sign(notches);

        _sum += notches;
        if (_steppedAt is not null || MathF.Abs(_sum) < WholeNotch)
            return 0;
        _steppedAt = now;
        return Math.Sign(_sum);
    }

    /// <summary>
    /// A swipe only slows down while it glides, so a much faster movement comes from the fingers again. Single events don't show the speed,
    /// because many trackpads send them unevenly.
    /// </summary>
    private bool IsNextSwipe(float movement, double now)
    {
        _speed = _speed * (float)Math.Exp((_movedAt - now) / SpeedTime) + movement;
        var canBeNext = now > _steppedAt + AccelerationTime;
        _slowest = canBeNext ? MathF.Min(_slowest, _speed) : _speed;
        return canBeNext && _speed > 1.8f * _slowest;
    }
}
