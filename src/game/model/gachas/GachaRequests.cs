using Orvane.Nets;

namespace Orvane.Gachas;

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/gachas/find.mpac";
}

public sealed class FindResponse : Response
{
    public Gacha[] Gachas { get; private set; } = [];

    public override void Parse(Dictionary<string, object?> reply) => Gachas =
    [
        .. reply.Maps("gachas").Select(data =>
        {
            var gacha = new Gacha();
            gacha.Parse(data);
            return gacha;
        }),
    ];
}
