namespace Orvane;

public static class GameObjectExtensions
{
    /// <summary>Whether the object and all its ancestors are active.</summary>
    public static bool GetActive(this GameObject target) => target.IsActive;
}
