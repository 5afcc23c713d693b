namespace Orvane;

/// <summary>A directed graph with edge weights of at least 1. Its nodes are the keys of <see cref="edgeWeights"/>.</summary>
public sealed class Graph<T>
    where T : notnull
{
    public readonly Dictionary<T, Dictionary<T, int>> edgeWeights = [];

    /// <summary>Adds an edge. Throws if the edge already exists.</summary>
    public void Link(T from, T to, int weight) => EdgesOf(from).Add(to, weight);

    public void Unlink(T a, T b)
    {
        if (edgeWeights.TryGetValue(a, out var edges))
            edges.Remove(b);
    }

    public void DoubleOrderedUnlink(T a, T b)
    {
        Unlink(a, b);
        Unlink(b, a);
    }

    /// <summary>Removes a node with its edges, and the edges back from its neighbours.</summary>
    public void Remove(T t)
    {
        if (!edgeWeights.Remove(t, out var edges))
            return;
        foreach (var neighbour in edges.Keys)
            Unlink(neighbour, t);
    }

    public Graph<T> Clone()
    {
        var copy = new Graph<T>();
        foreach (var (node, edges) in edgeWeights)
            copy.edgeWeights.Add(node, new Dictionary<T, int>(edges));
        return copy;
    }

    /// <summary>Computes the shortest paths from one node to all reachable nodes.</summary>
    public DistanceMap<T> ComputeDistancesFrom(T pivot)
    {
        var map = new DistanceMap<T>(pivot);
        var queue = new SortedDictionary<int, Queue<T>> { [0] = new([pivot]) };
        map.distanceMap[pivot] = 0;
        while (queue.Count > 0)
        {
            var (distance, nodes) = queue.First();
            var node = nodes.Dequeue();
            if (nodes.Count == 0)
                queue.Remove(distance);
            if (!edgeWeights.TryGetValue(node, out var edges))
                continue;
            foreach (var (next, weight) in edges)
            {
                if (!map.Relax(next, node, weight))
                    continue;
                var reached = map.distanceMap[next];
                if (!queue.TryGetValue(reached, out var later))
                    queue[reached] = later = new Queue<T>();
                later.Enqueue(next);
            }
        }
        return map;
    }

    internal Dictionary<T, int> EdgesOf(T node)
    {
        if (!edgeWeights.TryGetValue(node, out var edges))
            edgeWeights[node] = edges = [];
        return edges;
    }
}
