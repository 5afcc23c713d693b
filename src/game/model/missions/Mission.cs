using Orvane.Belongings;
using Orvane.Nets;

namespace Orvane;

/// <summary>A normal or daily mission that the player has unlocked. Its progress is in <see cref="Achievement"/>.</summary>
public sealed class Mission : FormAccessible<MissionContainer, MissionForm>, IMission
{
    /// <summary>Seconds after its creation for which a mission from the server is marked as new.</summary>
    public const double NewDuration = 60;

    private bool _isNew;

    public Mission() { }

    public Mission(bool isNew) => _isNew = isNew;

    public Mission(int id, bool isNew)
        : this(isNew) => Id = id;

    public Mission(Dictionary<string, object?> data) => Parse(data);

    public DateTime ReceivedTime { get; set; }

    public MissionType Type => Record.type;
    public string DisplayName => Record.displayName;
    public string Description => Record.description;
    public int OrderNumber => Record.orderNumber;
    public int Star => Record.star;
    public int TargetValue => Record.targetValue;
    public MissionCategory MissionCategory => Record.category;
    public MissionGroup GroupType => Record.group;
    public ResourceType RewardResource => Record.rewardResource;
    public int RewardId => Record.rewardId;
    public int RewardCount => Record.rewardCount;

    public int Value => GameData.Instance.Achievement.GetValue(Record);
    public float Progress => Math.Clamp((float)Value / TargetValue, 0, 1);
    public bool IsCompleted => Value >= TargetValue;
    public bool IsJustCompleted => Value == TargetValue;
    public bool IsValid => Form?.IsValid() == true;
    public bool IsNew => _isNew;

    /// <summary>A daily mission's receipt expires just before its day of the cycle comes round again.</summary>
    public bool RewardHasBeenReceived => !UnixTime.IsDefault(ReceivedTime)
        && (Type != MissionType.Daily || ServerTime.Since(ReceivedTime).Days < Consts.DailyMissionsDuration - 1);

    /// <summary>Whether this is a normal mission or one of today's daily missions.</summary>
    public bool IsCurrent => Type == MissionType.Normal || IsDailyOf(DailyRollover.Today);

    /// <summary>Whether the mission list shows it.</summary>
    public bool IsVisible => !RewardHasBeenReceived && (IsCurrent || (Type == MissionType.Daily && IsCompleted));

    private MissionForm Record => Form ?? throw new InvalidOperationException($"There is no mission {Id}.");

    public static bool CalculateNew(DateTime createdTime) => Math.Abs(ServerTime.Since(createdTime).TotalSeconds) < NewDuration;

    /// <inheritdoc cref="IMission.ReceiveReward"/>
    public static void ReceiveReward(IMission mission, Missions.ReceiveRequest request, Action? onCancel)
    {
        if (!mission.IsCompleted || mission.RewardHasBeenReceived)
            return;
        mission.ReceivedTime = ServerTime.Now;
        request.Id = mission.Id;
        request.ReceivedAt = mission.ReceivedTime;
        GameData.Instance.Save();

        // AddPresent sends both requests in one batch, so the server stores the receipt and the present together or not at all.
        Net.Instance.AddRequest(request, onCancel: onCancel);
        GameData.Instance.Presents.AddPresent(new Present
        {
            formType = mission.RewardResource,
            formId = mission.RewardId,
            amount = mission.RewardCount,
            description = $"ミッション「{mission.DisplayName}」の達成報酬です",
        });
    }

    public void ReceiveReward(Action? onCancel = null) => ReceiveReward(this, new Missions.ReceiveRequest(), onCancel);

    /// <summary>Whether this is a daily mission of the given mission day, which may count beyond one cycle.</summary>
    public bool IsDailyOf(int day) => Type == MissionType.Daily && Record.day == day % Consts.DailyMissionsDuration;

    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("mission_id");
        ReceivedTime = data.Time("received_at");
        _isNew = CalculateNew(data.Time("created_at"));
    }

    public bool SetReadMark()
    {
        var wasNew = _isNew;
        _isNew = false;
        return wasNew;
    }

    /// <summary>Makes the reward available again, unless it is paid only once.</summary>
    public void Reset()
    {
        if (!Record.onlyOnce)
            ReceivedTime = default;
    }

    /// <summary>Unlocks the missions that follow this one, saves, and queues the report. Returns them, owned before or not.</summary>
    public MissionForm[] GainNext()
    {
        MissionForm[] gained = [.. Record.GainedMissions.OfType<MissionForm>()];
        foreach (var form in gained)
            MissionData.Instance.Missions.Add(form, isForceNew: true);
        GameData.Instance.Save();
        if (gained.Length > 0)
            Net.Instance.AddRequest(new Missions.AddNextRequest(gained));
        return gained;
    }
}
