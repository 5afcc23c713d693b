namespace Orvane.Engine;

/// <summary>The rectangles of a game whose size or children have to be set anew. At rest there are none.</summary>
internal sealed class Layout(Game game)
{
    /// <summary>More than any screen needs; only two that wait for each other get here.</summary>
    private const int MostTurns = 100_000;

    private readonly Queue<Rectangle> _waiting = [];

    public void Add(Rectangle rectangle) => _waiting.Enqueue(rectangle);

    /// <summary>Whoever changes its size calls for its parent and its children, so that the change spreads by itself.</summary>
    public void Run()
    {
        for (var turns = 0; _waiting.TryDequeue(out var rectangle); turns++)
        {
            if (turns == MostTurns)
            {
                game.Log.Error($"The layout of {rectangle.Object} never settles.");
                _waiting.Clear();
                return;
            }
            if (rectangle.IsAlive())
                rectangle.Settle();
        }
    }
}
