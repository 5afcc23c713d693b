namespace Orvane.Engine;

/// <summary>The links with which the game was asked to open. They are untrusted input.</summary>
public interface IIncomingLinks
{
    /// <summary>Removes and returns the oldest link, or null if none is waiting.</summary>
    string? Take();
}

/// <summary>Holds links until the game takes them.</summary>
public sealed class LinkQueue : IIncomingLinks
{
    private readonly Queue<string> _links = [];

    public void Add(string link) => _links.Enqueue(link);

    public string? Take() => _links.TryDequeue(out var link) ? link : null;
}
