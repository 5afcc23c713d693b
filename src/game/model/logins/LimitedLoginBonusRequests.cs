using Orvane.LoginBonuses;
using Orvane.Nets;

namespace Orvane.LimitedLoginBonuses;

/// <summary>Stamps the sheet of the running campaign, if there is one.</summary>
public sealed class ReceiveRequest : Request<ReceiveResponse>
{
    public override string Path => "/limited_login_bonuses/receive.mpac";
    public override Method Method => Method.Post;
}

public sealed class ReceiveResponse : SheetResponse;

/// <summary>Stamps the sheet for new players, until it is full.</summary>
public sealed class StartDashReceiveRequest : Request<StartDashReceiveResponse>
{
    public override string Path => "/limited_login_bonuses/start_dash_receive.mpac";
    public override Method Method => Method.Post;
}

public sealed class StartDashReceiveResponse : SheetResponse;
