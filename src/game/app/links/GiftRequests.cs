using Orvane.Nets;

namespace Orvane.UrlSchemeGifts;

/// <summary>Redeems a gift code. The gift goes into the present box.</summary>
public sealed class ReceiveRequest(string code) : Request<ReceiveResponse>
{
    public override string Path => "/url_scheme_gifts/receive.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["code"] = code };
}

public sealed class ReceiveResponse : Response
{
    public string Name { get; private set; } = "";
    public int Count { get; private set; }

    public override void Parse(Dictionary<string, object?> reply) => (Name, Count) = (reply.Text("name"), reply.Int("count"));
}
