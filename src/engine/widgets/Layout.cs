namespace Orvane.Engine;

/// <summary>The queue of rectangles whose size or children need a new layout. It is empty on an idle screen.</summary>
internal sealed class Layout(Game game)
{
    /// <summary>Far more than any screen needs. Only a layout cycle reaches it.</summary>
    private const int MaxIterations = 100_000;

    private readonly Queue<Rectangle> _waiting = [];

    public void Add(Rectangle rectangle) => _waiting.Enqueue(rectangle);

    /// <summary>Processes the queue. A rectangle that changes size enqueues its parent and children, so changes propagate.</summary>
    public void Run()
    {
        for (var iterations = 0; _waiting.TryDequeue(out var rectangle); iterations++)
        {
            if (iterations == MaxIterations)
            {
                game.Log.Error($"The layout of {rectangle.Object} does not converge.");
                _waiting.Clear();
                return;
            }
            if (rectangle.IsAlive())
                rectangle.ApplyLayout();
        }
    }
}
