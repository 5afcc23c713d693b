using Orvane.Nets;

namespace Orvane.TakeOvers;

/// <summary>Fetches the code for transferring the account to another device.</summary>
public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/take_overs/find.mpac";
}

public sealed class FindResponse : Response
{
    public string migrationCode = "";

    public override void Parse(Dictionary<string, object?> reply) => migrationCode = reply.Text("migration_code");
}

/// <summary>Sets the password that protects the transfer code.</summary>
public sealed class UpdateRequest(string password) : Request
{
    public override string Path => "/take_overs/update.mpac";
    public override Dictionary<string, object> CreateParameters() => new() { ["password"] = password };
}

/// <summary>Transfers an account from another device to this one, under a new client id.</summary>
public sealed class ExecuteRequest : Request<ExecuteResponse>
{
    public string code = "";
    public string password = "";
    public DeviceType deviceType = Device.GetDeviceType();
    public string deviceId = Device.GenerateDeviceId();
    public string newClientId = "";

    public override string Path => "/take_overs/execute.mpac";
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["migration_code"] = code,
        ["password"] = password,
        ["device_type"] = (int)deviceType,
        ["client_id"] = newClientId,
        ["device_id"] = deviceId,
        ["advertising_id"] = NativeUtils.AdvertisingId,
    };
}

public sealed class ExecuteResponse : Response
{
    /// <summary>Encrypted for the new client id; see <see cref="AccountData.TryTakeOver"/>.</summary>
    public string secret = "";

    public override void Parse(Dictionary<string, object?> reply) => secret = reply.Text("secret");
}
