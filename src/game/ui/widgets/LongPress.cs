using System.Numerics;

namespace Orvane;

/// <summary>Detects a long press. Only one object at a time can be held.</summary>
public sealed class LongPress : Component, IPointerDown, IPointerUp
{
    private static readonly Local<HoldState> Held = new(() => new HoldState());

    public Signal onLongPress { get; } = new();

    /// <summary>Seconds until the press counts as long.</summary>
    public float interval = 0.2f;

    private double _pointerDownTime;

    public static bool PressedAnyIcon => Held.Value.Holder is not null;

    /// <summary>The screen position of the press.</summary>
    public Vector2 PressedPosition { get; private set; }

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (PressedAnyIcon)
            return;
        Held.Value.Holder = this;
        _pointerDownTime = Time.Real;
        PressedPosition = pointer.Position;
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer) => Release();

    protected override void OnFrame()
    {
        if (Held.Value.Holder != this || Time.Real - _pointerDownTime <= interval)
            return;
        Release();
        onLongPress.Invoke();
    }

    /// <summary>A disabled object gets no pointer-up event, so release it here.</summary>
    protected override void OnDisabled() => Release();

    private void Release()
    {
        if (Held.Value.Holder == this)
            Held.Value.Holder = null;
    }

    private sealed class HoldState
    {
        public LongPress? Holder { get; set; }
    }
}
