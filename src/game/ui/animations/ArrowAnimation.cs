/*
 * Sways the arrows in an endless cycle of half-second tweens, in which MoveArrow and ReverseArrow
 * start each other when they end. Both feed a single offset to OnUpdateLocalX, which applies it to
 * the rest positions recorded by SetArrows.
 */
using System.Numerics;

namespace Orvane;

/// <summary>Two arrows that sway towards each other.</summary>
public sealed class ArrowAnimation : Component
{
    private const float Distance = 10;

    private GameObject? _rightArrow;
    private GameObject? _leftArrow;
    private Vector3 _initialRightPos;
    private Vector3 _initialLeftPos;
    private Clock _clock;

    /// <summary>
    /// The current positions become the rest positions, so pass the arrows in while they are not
    /// displaced.
    /// </summary>
    public void SetArrows(GameObject right, GameObject left)
    {
        (_rightArrow, _leftArrow) = (right, left);
        (_initialRightPos, _initialLeftPos) = (right.LocalPosition, left.LocalPosition);
    }

    protected override void OnFirstFrame()
    {
        // Records the positions again, so a move made since SetArrows is kept.
        if (_rightArrow is not null && _leftArrow is not null)
            SetArrows(_rightArrow, _leftArrow);
        _clock = RootClock.Of(this);
        MoveArrow();
    }

    private void MoveArrow() =>
        Tween.Value(this, 0, Distance, 0.5, Ease.InQuad, OnUpdateLocalX, clock: _clock, end: ReverseArrow);

    private void ReverseArrow() =>
        Tween.Value(this, Distance, 0, 0.5, Ease.OutQuad, OnUpdateLocalX, clock: _clock, end: MoveArrow);

    /// <summary>
    /// Works from the rest positions, so offsets do not add up: with rest X at 50 and -50, a value
    /// of 4 gives 46 and -46.
    /// </summary>
    private void OnUpdateLocalX(float value)
    {
        if (_rightArrow.IsAlive())
            _rightArrow.LocalPosition = _initialRightPos with { X = _initialRightPos.X - value };
        if (_leftArrow.IsAlive())
            _leftArrow.LocalPosition = _initialLeftPos with { X = _initialLeftPos.X + value };
    }
}
