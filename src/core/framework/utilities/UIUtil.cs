namespace Tessel;

public static class UIUtil
{
    /// <summary>Activates or deactivates an object. Returns false if it is null or destroyed.</summary>
    public static bool TrySetActive(GameObject? target, bool isActive)
    {
        if (!target.IsAlive())
            return false;
        target.ActiveSelf = isActive;
        return true;
    }

    /// <inheritdoc cref="TrySetActive(GameObject?, bool)"/>
    public static bool TrySetActive(Component? component, bool isActive) =>
        component.IsAlive() && TrySetActive(component.Object, isActive);
}
