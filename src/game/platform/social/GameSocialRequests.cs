using Orvane.Nets;

namespace Orvane.GameSocials;

/// <summary>Finds the account linked to a games service id.</summary>
public sealed class FindRequest(string platformUserId) : Request<FindResponse>
{
    public override string Path => "/game_socials/find_platform_user_id.mpac";
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["platform_user_id"] = platformUserId,
        ["platform_token"] = GameSocial.Instance.Token,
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

/// <summary>Links the account to a games service id.</summary>
/// <param name="force">Replaces a link that either of them already has.</param>
public sealed class UpdateRequest(string platformUserId, bool force) : Request<UpdateResponse>
{
    public override string Path => "/game_socials/update.mpac";
    public override Method Method => Method.Post;

    public override Dictionary<string, object> CreateParameters()
    {
        Dictionary<string, object> parameters =
            new() { ["platform_user_id"] = platformUserId, ["platform_token"] = GameSocial.Instance.Token };
        if (force)
            parameters["force"] = true;
        return parameters;
    }
}

public sealed class UpdateResponse : Response
{
    public enum Status
    {
        None = 0,
        Ok = 1,

        /// <summary>The account or the id is linked to something else.</summary>
        Ng = 2,
    }

    public Status status;

    public override void Parse(Dictionary<string, object?> reply) => status = reply.GetValueOrDefault("status") switch
    {
        "ok" => Status.Ok,
        "ng" => Status.Ng,
        _ => Status.None,
    };
}

/// <summary>Unlinks the account from the games service.</summary>
public sealed class RemoveRequest : Request
{
    public override string Path => "/game_socials/remove.mpac";
    public override Method Method => Method.Post;
}
