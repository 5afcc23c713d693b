namespace Orvane;

/// <summary>How far everything is from one node, and over which neighbours the shortest ways lead there.</summary>
public sealed class DistanceMap<T>(T pivot)
    where T : notnull
{
    public readonly Dictionary<T, int> distanceMap = [];

    /// <summary>A neighbour that was found twice stands twice, and is taken twice as often.</summary>
    public readonly Dictionary<T, List<T>> routes = [];
    public readonly T pivot = pivot;

    /// <summary>One of the shortest ways from the pivot, both ends included; none for the pivot itself and what can't be reached.</summary>
    public List<T>? ComputeRouteTo(T start)
    {
        if (!routes.ContainsKey(start))
            return null;
        List<T> route = [start];
        while (routes.TryGetValue(route[^1], out var before))
            route.Add(before[Game.Current.Random.Next(before.Count)]);
        route.Reverse();
        return route;
    }

    /// <summary>Notes a way to a node; true when it is shorter than all before.</summary>
    internal bool Offer(T node, T before, int weight)
    {
        var distance = distanceMap[before] + weight;
        if (distanceMap.TryGetValue(node, out var known) && distance >= known)
        {
            if (distance == known && routes.TryGetValue(node, out var others))
                others.Add(before);
            return false;
        }
        routes[node] = [before];
        distanceMap[node] = distance;
        return true;
    }
}
