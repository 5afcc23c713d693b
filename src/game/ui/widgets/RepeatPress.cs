using System.Numerics;

namespace Orvane;

/// <summary>Fires on press and repeats while held, as for a plus button.</summary>
public sealed class RepeatPress : Component, IPointerDown, IPointerUp
{
    public Signal onPress { get; } = new();

    /// <summary>Seconds until the first repeat.</summary>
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
