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
