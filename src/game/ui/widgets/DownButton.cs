namespace Orvane;

/// <summary>A button that fires on pointer down instead of on release.</summary>
public sealed class DownButton : Component, IPointerDown
{
    public Signal onDown { get; } = new();

    void IPointerDown.OnPointerDown(PointerEvent pointer) => onDown.Invoke();
}
