/*
 * Lists, creates and collects presents on the server, and reports that the present box was opened.
 * Each request supplies its path and, where it sends data, a parameter dictionary. The typed
 * requests name the response whose Parse turns the reply into properties.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.Presents;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/presents/find.mpac";
}

public sealed class FindResponse : Response
{
    public Present[] Presents { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Presents = reply.ParseList<Present>("presents");
}

public sealed class AddRequest(Present present) : Request<AddResponse>
{
    public override string Path => "/presents/add.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => present.CreateParameter();
}

public sealed class AddResponse : Response
{
    /// <summary>The present that the server created.</summary>
    public Present? Present { get; private set; }

    public override void Parse(Dictionary<string, object?> reply)
    {
        Present = new Present();
        Present.Parse(reply.Map("present"));
    }
}

public sealed class ReceiveRequest(IEnumerable<Present> presents) : Request
{
    /// <summary>
    /// Takes the ids at construction, so presents added later to the caller's sequence are not
    /// included; addPresent must be used for those.
    /// </summary>
    private readonly List<object> _presentIds = [.. presents.Select(present => present.presentId)];

    public override string Path => "/presents/receive.mpac";
    public override Method Method => Method.Post;
    /// <summary>
    /// Hands out the list itself, not a copy, so a later addPresent also changes a dictionary
    /// already returned.
    /// </summary>
    public override Dictionary<string, object> CreateParameters() => new() { ["present_ids"] = _presentIds };

    public void addPresent(Present present) => _presentIds.Add(present.presentId);
}

/// <summary>Tells the server that the player has opened the present box.</summary>
public sealed class CheckedRequest : Request
{
    public override string Path => "/presents/checked.mpac";
    public override Method Method => Method.Post;
}
