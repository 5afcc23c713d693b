using System.Numerics;

namespace Orvane;

/// <summary>Detects a long press. Only one object at a time can be held.</summary>
public sealed class LongPress : Component, IPointerDown, IPointerUp
{
    private static readonly Local<Holding> Held = new(() => new Holding());

    public Signal onLongPress { get; } = new();

    /// <summary>Seconds until the press counts as long.</summary>
    public float interval = 0.2f;

    private double _pointerDownTime;

    public static bool PressedAnyIcon => Held.Value.By is not null;

    /// <summary>The screen position of the press.</summary>
    public Vector2 PressedPosition { get; private set; }

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        if (PressedAnyIcon)
            return;
        Held.Value.By = this;
        _pointerDownTime = Time.Real;
        PressedPosition = pointer.Position;
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer) => LetGo();

    protected override void OnFrame()
    {
        if (Held.Value.By != this || Time.Real - _pointerDownTime <= interval)
            return;
        LetGo();
        onLongPress.Invoke();
    }

    /// <summary>A disabled object gets no pointer-up event, so release it here.</summary>
    protected override void OnDisabled() => LetGo();

    private void LetGo()
    {
        if (Held.Value.By == this)
            Held.Value.By = null;
    }

    private sealed class Holding
    {
        public LongPress? By { get; set; }
    }
}
