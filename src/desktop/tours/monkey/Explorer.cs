namespace Orvane.Desktop;

/// <summary>
/// Chooses the monkey's moves. It learns where each move leads, and prefers those that it has tried least or that lead towards
/// screens with such moves. Uniform choices seldom get more than three screens away from home.
/// </summary>
internal sealed class Explorer(Random random)
{
    /// <summary>How much of a screen's value counts for a move that leads there.</summary>
    private const double Discount = 0.85;

    private readonly Dictionary<(string Screen, Gesture Gesture, string Name), Experience> _moves = [];

    /// <summary>The value of each screen's best move at the last visit. Values fall with use, so old ones attract the monkey.</summary>
    private readonly Dictionary<string, double> _values = [];

    private Experience? _last;

    public Move Choose(string screen, Move[] moves)
    {
        _last?.Destinations.Add(screen);
        var rated = moves.GroupBy(move => ExperienceOf(screen, move)).Select(alike => (Moves: alike, Value: ValueOf(alike.Key))).ToArray();
        _values[screen] = rated.Max(choice => choice.Value);
        var best = rated.MaxBy(choice => choice.Value * (1 + 0.2 * random.NextDouble())).Moves;
        _last = best.Key;
        return best.ElementAt(random.Next(best.Count()));
    }

    /// <summary>Call when something other than the last chosen move decides the next screen.</summary>
    public void LoseTrack() => _last = null;

    private Experience ExperienceOf(string screen, Move move)
    {
        var key = (screen, move.Gesture, move.Name);
        return _moves.TryGetValue(key, out var known) ? known : _moves[key] = new Experience(screen);
    }

    private double ValueOf(Experience move) => move.Destinations.Count == 0
        ? 1 / (1 - Discount)
        : 1.0 / move.Destinations.Count
            + Discount * move.Destinations.TakeLast(3).Average(next => next == move.Screen ? 0 : _values.GetValueOrDefault(next));

    private sealed class Experience(string screen)
    {
        public string Screen => screen;

        /// <summary>The screen that was in front after each try.</summary>
        public List<string> Destinations { get; } = [];
    }
}
