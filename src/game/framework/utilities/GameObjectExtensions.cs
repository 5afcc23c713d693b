namespace Orvane;

public static class GameObjectExtensions
{
    /// <summary>Whether the object and everything above it is switched on.</summary>
    public static bool GetActive(this GameObject target) => target.IsActive;
}
