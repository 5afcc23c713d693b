namespace Orvane;

/// <summary>Builds graphs from grids. Entering a cell costs its weight; cells with a weight below 1 are walls.</summary>
public static class GraphUtil
{
    /// <param name="directionCosts">Cost multiplier for a step in each direction.</param>
    public static Graph<Point2> ConvertToGraph(int[,] cellWeights, IReadOnlyDictionary<Point2, int> directionCosts)
    {
        var graph = new Graph<Point2>();
        for (var x = 0; x < cellWeights.GetLength(0); x++)
        {
            for (var y = 0; y < cellWeights.GetLength(1); y++)
            {
                var cell = new Point2(x, y);
                graph.EdgesOf(cell);
                foreach (var (direction, cost) in directionCosts)
                {
                    var next = cell + direction;
                    if (WeightAt(cellWeights, next) is var weight and >= 1)
                        graph.Link(cell, next, weight * cost);
                }
            }
        }
        return graph;
    }

    public static Graph<Point2> ConvertToGraph(int[,] cellWeights, IEnumerable<Point2> directions) =>
        ConvertToGraph(cellWeights, directions.ToDictionary(direction => direction, _ => 1));

    public static Graph<Point2> ConvertToGraph(int[,] cellWeights) => ConvertToGraph(cellWeights, Point2.directions);

    private static int WeightAt(int[,] weights, Point2 cell) =>
        cell.x >= 0 && cell.y >= 0 && cell.x < weights.GetLength(0) && cell.y < weights.GetLength(1) ? weights[cell.x, cell.y] : 0;
}
