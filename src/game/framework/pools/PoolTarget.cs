namespace Orvane;

/// <summary>Stands on an object that the pool lends, and says where it belongs. A template may carry it to hear of its reuse.</summary>
public sealed class PoolTarget : Component
{
    private const int SmallestCount = 15;
    private const int LargestCount = 90;

    public string assetname = "";

    /// <summary>When it was last handed out, in game time.</summary>
    public double instantiatedTime;

    /// <summary>Raised when the object is handed out again: whatever it remembers of its last use must go.</summary>
    public readonly Signal onReuse = new();

    /// <summary>1 for a small object to 6 for a large one.</summary>
    public int Weight { get; private set; } = 1;

    public void OnReuse()
    {
        Tween.StopAllWithin(Object);
        foreach (var part in Object.AllInChildren<IReusable>(includeInactive: true))
            part.OnReuse();
        onReuse.Invoke();
    }

    protected override void OnCreated() => Weight = Math.Clamp(Count(Object), SmallestCount, LargestCount) / SmallestCount;

    private static int Count(GameObject target) => 1 + target.Children.Sum(Count);
}
