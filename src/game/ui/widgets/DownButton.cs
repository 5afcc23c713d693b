namespace Orvane;

/// <summary>Fires when the finger comes down, without waiting for it to be lifted.</summary>
public sealed class DownButton : Component, IPointerDown
{
    public Signal onDown { get; } = new();

    void IPointerDown.OnPointerDown(PointerEvent pointer) => onDown.Invoke();
}
