using Orvane.Nets;

namespace Orvane.Informations;

/// <summary>Tells the server that the player has opened the news.</summary>
public sealed class CheckedRequest : Request
{
    public override string Path => "/informations/checked.mpac";
    public override Method Method => Method.Post;
}

/// <summary>Fetches one of the game's pages. Works without an account.</summary>
public sealed class PageRequest(string name) : Request<PageResponse>
{
    public override string Path => "/pages/find.mpac";
    public override Dictionary<string, object> CreateParameters() => new() { ["name"] = name };
}

public sealed class PageResponse : Response
{
    /// <summary>Null if the server has no such page.</summary>
    public Page? Page { get; private set; }

    public override void Parse(Dictionary<string, object?> reply) =>
        Page = reply.ContainsKey("title") ? new Page(reply.Text("title"), [.. reply.List("lines").OfType<string>()]) : null;
}
