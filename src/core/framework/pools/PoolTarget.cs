namespace Orvane;

/// <summary>Marks a pooled object and records its template. Add it to a template to subscribe to <see cref="onReuse"/>.</summary>
public sealed class PoolTarget : Component
{
    private const int SmallestCount = 15;
    private const int LargestCount = 90;

    public string assetname = "";

    /// <summary>Game time at which the object was last taken from the pool.</summary>
    public double instantiatedTime;

    /// <summary>Raised when the object is reused. Handlers should reset any state left from its previous use.</summary>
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
