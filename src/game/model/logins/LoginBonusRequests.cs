using Orvane.Nets;

namespace Orvane.LoginBonuses;

/// <summary>Stamps the daily sheet. The client puts the reply's present into the box with a second request.</summary>
public sealed class ReceiveRequest : Request<ReceiveResponse>
{
    public override string Path => "/login_bonuses/receive.mpac";
    public override Method Method => Method.Post;
}

public sealed class ReceiveResponse : SheetResponse;
