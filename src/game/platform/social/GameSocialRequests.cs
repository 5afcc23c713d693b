using Orvane.Nets;

namespace Orvane.GameSocials;

/// <summary>Finds the account linked to a games service id.</summary>
public sealed class FindRequest(string platformUserId) : Request<FindResponse>
{
    public override string Path => "/game_socials/find_platform_user_id.mpac";
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["platform_user_id"] = platformUserId,
        ["device_type"] = (int)Device.GetDeviceType(),
        ["client_id"] = AccountData.Instance.clientId,
        ["device_id"] = Device.GenerateDeviceId(),
        ["advertising_id"] = NativeUtils.AdvertisingId,
    };
}

public sealed class FindResponse : Response
{
    public bool exist;

    /// <summary>For <see cref="AccountData.SetEncryptedSecret"/>; empty when there is no account.</summary>
    public string secret = "";

    public override void Parse(Dictionary<string, object?> reply)
    {
        exist = reply.Flag("exist");
        secret = exist ? reply.Text("secret") : "";
    }
}

/// <summary>Unlinks the account from the games service.</summary>
public sealed class RemoveRequest : Request
{
    public override string Path => "/game_socials/remove.mpac";
    public override Method Method => Method.Post;
}
