/*
 * Slides an object by tweening a displacement and adding it to the offset the object had on its
 * first frame, so a displacement of zero is its starting place.
 */
using System.Numerics;

namespace Orvane;

/// <summary>Tweens its object between two offsets, starting on its first frame.</summary>
[Needs(typeof(Rectangle))]
public sealed class MoveAnimation : Component
{
    private readonly Vector2 _fromPos;
    private readonly Vector2 _toPos;
    private readonly float _time;
    private readonly LoopType _loopType;
    private readonly Ease _easeType = Ease.OutExpo;
    private Vector2 _initialPosition;

    protected override void OnFirstFrame()
    {
        // Read before the tween starts, because each update overwrites the offset.
        _initialPosition = Object.Rectangle!.Offset;
        Tween.Value(this, _fromPos, _toPos, _time, _easeType, OnUpdateLocalPosition, loop: _loopType, clock: RootClock.Of(this));
    }

    private void OnUpdateLocalPosition(Vector2 value) => Object.Rectangle!.Offset = _initialPosition + value;
}
