namespace Orvane;

/// <summary>Shortest distances from one node to all reachable nodes, with each node's predecessors on the shortest paths.</summary>
public sealed class DistanceMap<T>(T pivot)
    where T : notnull
{
    public readonly Dictionary<T, int> distanceMap = [];

    /// <summary>Predecessors of each node. One that was found twice is listed twice, and so is chosen twice as often.</summary>
    public readonly Dictionary<T, List<T>> routes = [];
    public readonly T pivot = pivot;

    /// <summary>
    /// Returns a random shortest path from the pivot, including both ends, or null for the pivot itself and unreachable nodes.
    /// </summary>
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

    /// <summary>Records a path to a node. Returns true if it is shorter than all known paths.</summary>
    internal bool Relax(T node, T before, int weight)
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
