using Orvane.Nets;

namespace Orvane.Users;

/// <summary>Checks that the server recognises the player.</summary>
public sealed class PingRequest : Request
{
    public override string Path => "/users/ping.mpac";
}

/// <summary>Registers a new player.</summary>
public sealed class SignUpRequest : Request<SignUpResponse>
{
    public DeviceType deviceType = Device.GetDeviceType();
    public string deviceId = Device.GenerateDeviceId();

    public override string Path => "/users/sign_up.mpac";
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["client_id"] = AccountData.Instance.clientId,
        ["device_type"] = (int)deviceType,
        ["device_id"] = deviceId,
        ["unique_id"] = SystemInfo.DeviceUniqueIdentifier,
        ["advertising_id"] = NativeUtils.AdvertisingId,
    };
}

public sealed class SignUpResponse : Response
{
    /// <summary>For <see cref="AccountData.SetEncryptedSecret"/>.</summary>
    public string secret = "";

    public override void Parse(Dictionary<string, object?> reply) => secret = reply.Text("secret");
}

public sealed class FindRequest : Request<FindResponse>
{
    public override string Path => "/users/find.mpac";
}

public sealed class FindResponse : Response
{
    public UserResponse User { get; } = new();

    public override void Parse(Dictionary<string, object?> reply) => User.Parse(reply.Map("user"));
}

/// <summary>Tells the server that the full synchronisation is complete.</summary>
public sealed class SynchronizeRequest : Request
{
    public override string Path => "/users/synchronize.mpac";
}

/// <summary>Reports a visit to the home screen.</summary>
public sealed class HomeRequest : Request<HomeResponse>
{
    public override string Path => "/users/home.mpac";
    public override Method Method => Method.Post;
    public override bool IsCancelIfError => true;
}

public sealed class HomeResponse : Response
{
    /// <summary>False if there is news that the player has not opened.</summary>
    public bool InformationChecked { get; private set; }

    public override void Parse(Dictionary<string, object?> reply) => InformationChecked = reply.Flag("information_checked");
}

public sealed class ChangeNameRequest : Request
{
    private string _name = "";

    public override string Path => "/users/change_name.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["name"] = _name };

    public void SetName(string name) => _name = name;
}

/// <param name="partyId">The id of the unit that becomes the leader.</param>
public sealed class ChangeLeaderRequest(int partyId) : Request
{
    public override string Path => "/users/change_leader.mpac";
    public override Dictionary<string, object> CreateParameters() => new() { ["party_id"] = partyId };
}

/// <summary>Reports that the player restored AP with diamonds.</summary>
public sealed class FullRecoveryRequest : Request
{
    public override string Path => "/users/full_recovery.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["consume_priced_coin"] = Consts.RequiredPricedCoinToApHeal };
}

/// <summary>Uses an item that restores AP.</summary>
public sealed class ItemFullRecoveryRequest(ApHealItem.Type type) : Request
{
    public override string Path => "/users/item_recovery.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["form_id"] = (int)type };
}

/// <summary>Reports the start of a new mission day, with the missions to add, delete and reset.</summary>
public sealed class IncrementDailyMissionRequest : Request
{
    private readonly List<int> _adds = [];
    private readonly List<int> _deletes = [];
    private readonly List<int> _resets = [];

    public override string Path => "/users/increment_daily_mission.mpac";
    public override Dictionary<string, object> CreateParameters() => new()
    {
        ["daily_mission_changed_at"] = UnixTime.FromDateTime(GameData.Instance.Player.DailyMissionChangedAt),
        ["daily_mission_day"] = GameData.Instance.Player.DailyMissionDay,
        ["daily_mission_adds"] = _adds,
        ["daily_mission_deletes"] = _deletes,
        ["daily_mission_resets"] = _resets,
    };

    public void AddMissionAddingId(int id) => _adds.Add(id);
    public void AddMissionDeletingId(int id) => _deletes.Add(id);
    public void AddMissionResettingId(int id) => _resets.Add(id);
}

/// <summary>Looks up a player by friend code.</summary>
public sealed class SearchRequest(string code) : Request<SearchResponse>
{
    public override string Path => "/users/search.mpac";
    public override Dictionary<string, object> CreateParameters() => new() { ["code"] = code };
}

public sealed class SearchResponse : Response
{
    /// <summary>Whether there is such a player.</summary>
    public bool status;

    public Friend? Friend { get; private set; }

    public override void Parse(Dictionary<string, object?> reply)
    {
        status = reply.Text("status") == "ok";
        Friend = status ? new Friend(reply.Map("user")) : null;
    }
}

public sealed class UpdateAdvertisingIdRequest : Request
{
    public override string Path => "/users/advertising.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["advertising_id"] = NativeUtils.AdvertisingId };
}

public sealed class CheckRunningClearTimeRewardRequest(int questId) : Request
{
    public override string Path => "/running_reward_tmps/receive.mpac";
    public override Method Method => Method.Post;
    public override Dictionary<string, object> CreateParameters() => new() { ["quest_id"] = questId };
}

/// <summary>Grants currency for testing. Only development servers accept it.</summary>
public sealed class DebugAddRequest : Request
{
    private readonly Dictionary<string, object> _parameters = [];

    public override string Path => "/users/debug_add.mpac";
    public override Method Method => Method.Post;

    public int NormalCoin { set => _parameters["normal_coin"] = value; }
    public int DuvereCoin { set => _parameters["duvere_coin"] = value; }
    public int Medal { set => _parameters["medal"] = value; }
    public int PricedCoin { set => _parameters["priced_coin"] = value; }

    public override Dictionary<string, object> CreateParameters() => _parameters;
}

public sealed class DebugDeleteRequest : Request
{
    public override string Path => "/users/debug_delete.mpac";
}
