using System.Numerics;

namespace Orvane;

/// <summary>Fires when it is pressed, and again and again while it is held: a plus sign that counts up.</summary>
public sealed class RepeatPress : Component, IPointerDown, IPointerUp
{
    public Signal onPress { get; } = new();

    /// <summary>Seconds until it fires for the second time, and from then on.</summary>
    public float firstInterval = 0.8f;
    public float repeatInterval = 0.1f;

    private double _willPressTime;
    private bool _waitingPressed;

    public Vector2 PressedPosition { get; private set; }

    public void Invoke()
    {
        if (Object.Get<Button>() is not { IsInteractable: false })
            onPress.Invoke();
    }

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        _waitingPressed = true;
        _willPressTime = Time.Real + firstInterval;
        PressedPosition = pointer.Position;
        Invoke();
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer) => _waitingPressed = false;

    protected override void OnFrame()
    {
        if (!_waitingPressed || _willPressTime >= Time.Real)
            return;
        Invoke();
        _willPressTime = Time.Real + repeatInterval;
    }

    protected override void OnDisabled() => _waitingPressed = false;
}
