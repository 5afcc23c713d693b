using System.Numerics;

namespace Orvane;

/// <summary>Distinguishes a two-finger pinch from a drag and forwards both to the handler on the same object.</summary>
public sealed class Pinch : Component, IMultiTouch, IPointerDown, IPointerUp, IPointerExit, IDrag, IDragEnd, IWheel
{
    /// <summary>The change in finger distance, in screen points, that one wheel notch simulates.</summary>
    private const float WheelStep = 40;

    private readonly Dictionary<int, Vector2> _fingerPositions = [];

    public IPinchHandler? IPinchHandler => Object.Get<IPinchHandler>();
    public int FingersCount => _fingerPositions.Count;

    void IPointerDown.OnPointerDown(PointerEvent pointer) => _fingerPositions[pointer.Id] = pointer.Position;
    void IPointerUp.OnPointerUp(PointerEvent pointer) => _fingerPositions.Remove(pointer.Id);
    void IPointerExit.OnPointerExit(PointerEvent pointer) => _fingerPositions.Remove(pointer.Id);
    void IDragEnd.OnDragEnd(PointerEvent pointer) => _fingerPositions.Remove(pointer.Id);

    void IDrag.OnDrag(PointerEvent pointer)
    {
        _fingerPositions[pointer.Id] = pointer.Position;
        if (FingersCount != 2)
        {
            IPinchHandler?.OnDrag(pointer);
            return;
        }
        var other = _fingerPositions.First(finger => finger.Key != pointer.Id).Value;
        var before = Vector2.Distance(other, pointer.Position - pointer.Delta);
        IPinchHandler?.OnPinch(new PinchEventData(this, Vector2.Distance(other, pointer.Position) - before));
    }

    void IWheel.OnWheel(PointerEvent pointer) => IPinchHandler?.OnPinch(new PinchEventData(this, pointer.WheelNotches * WheelStep));

    protected override void OnDisabled() => _fingerPositions.Clear();
}

public interface IPinchHandler
{
    void OnPinch(PinchEventData pinch);
    void OnDrag(PointerEvent pointer);
}

/// <summary>A movement of two fingers.</summary>
public sealed class PinchEventData(Pinch handler, float delta)
{
    /// <summary>How far the fingers have moved apart since the last event; negative when they close.</summary>
    public float DeltaFingerDistance { get; set; } = delta;
    public int FingerCount => handler.FingersCount;
}
