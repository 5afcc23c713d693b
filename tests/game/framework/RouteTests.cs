namespace Orvane.Tests;

public sealed class RouteTests
{
    [Fact]
    public void Routes_take_the_shortest_path_around_walls()
    {
        using var test = TestGame.Empty();
        var graph = GraphUtil.ConvertToGraph(new[,] { { 1, 1, 1 }, { 1, 0, 1 }, { 1, 1, 5 } });
        Assert.Equal((9, 4), (graph.edgeWeights.Count, graph.edgeWeights[new(1, 1)].Count));

        var map = graph.ComputeDistancesFrom(new(0, 0));
        Assert.Equal(8, map.distanceMap[new(2, 2)]);
        Assert.Equal([new(1, 2), new(2, 1)], map.routes[new(2, 2)].OrderBy(point => point.x));
        Assert.Null(map.ComputeRouteTo(new(0, 0)));
        Assert.Null(map.ComputeRouteTo(new(1, 1)));
        for (var i = 0; i < 10; i++)
        {
            var route = map.ComputeRouteTo(new(2, 2))!;
            Assert.Equal((5, new Point2(0, 0), new Point2(2, 2)), (route.Count, route[0], route[^1]));
            Assert.DoesNotContain(new Point2(1, 1), route);
        }

        graph.Remove(new(0, 1));
        Assert.False(graph.edgeWeights[new(0, 0)].ContainsKey(new(0, 1)));
    }

    [Fact]
    public void Items_are_picked_in_proportion_to_their_weights()
    {
        using var test = TestGame.Empty();
        var items = new WeightedRandom<string>();
        items.Add(1, "a");
        items.Add(0, "never");
        items.Add(3, "b");
        Assert.Equal(0.75f, items.Probability("b"));
        var drawn = Enumerable.Range(0, 4000).Select(_ => items.Select()).ToLookup(item => item);
        Assert.Equal(2, drawn.Count);
        Assert.InRange(drawn["b"].Count(), 2900, 3100);
    }
}
