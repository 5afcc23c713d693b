using System.Numerics;

namespace Orvane;

/// <summary>Notices that an icon is held rather than tapped. Of all icons only one at a time is being held.</summary>
public sealed class LongPress : Component, IPointerDown, IPointerUp
{
    private static readonly Local<Holding> Held = new(() => new Holding());

    public Signal onLongPress { get; } = new();

    /// <summary>How long it takes, in seconds.</summary>
    public float interval = 0.2f;

    private double _pointerDownTime;

    public static bool PressedAnyIcon => Held.Value.By is not null;

    /// <summary>Where on the screen the icon was pressed.</summary>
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

    /// <summary>An icon that vanishes under the finger never hears that it was let go.</summary>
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
