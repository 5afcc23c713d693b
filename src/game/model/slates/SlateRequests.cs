/*
 * Fetches the player's slates and reports new ones. FindResponse parses each entry into a Slate,
 * and AddRequest gathers form ids until its parameters are built.
 */
using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane.Slates;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/slates/find.mpac";
}

public sealed class FindResponse : Response
{
    public Slate[] Slates { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Slates = reply.ParseList<Slate>("slates");
}

/// <summary>Reports newly unlocked slates.</summary>
public sealed class AddRequest : Request
{
    public List<int> SlateIds { get; } = [];

    public override string Path => "/slates/add.mpac";
    public override Method Method => Method.Post;
    /// <summary>
    /// Sends ids alone, without pieces; an id added twice is sent twice.
    /// </summary>
    public override Dictionary<string, object> CreateParameters() => new() { ["slates"] = SlateIds.ConvertAll(id => (object)id) };

    public void AddSlate(SlateForm form) => SlateIds.Add(form.id);
}
