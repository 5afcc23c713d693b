using System.Globalization;
using Orvane.Nets;

namespace Orvane;

/// <summary>A mission that the server defines and offers for a limited time. It has no record and keeps its own progress.</summary>
public sealed class LimitedMission : IMission
{
    private readonly BannerContainer _banner = new();
    private int _achievedCount;
    private int _optionValueInt;

    public LimitedMission() { }

    public LimitedMission(Dictionary<string, object?> data) => Parse(data);

    public int Id { get; set; }

    /// <summary>Missions with the same group id share a heading and count towards the group's completion mission.</summary>
    public int GroupId { get; private set; }
    public string GroupTitle { get; private set; } = "";
    public int OrderNumber { get; private set; }
    public string DisplayName { get; private set; } = "";
    public string Description { get; private set; } = "";
    public int Star { get; private set; }
    public int TargetValue { get; private set; }

    /// <summary>Depending on <see cref="GroupType"/>: the conditions of a clear, a story, a combo count or a link.</summary>
    public string OptionValue { get; private set; } = "";
    public MissionCategory MissionCategory { get; private set; }
    public MissionGroup GroupType { get; private set; }
    public ResourceType RewardResource { get; private set; }
    public int RewardId { get; private set; }
    public int RewardCount { get; private set; }
    public DateTime BeganTime { get; set; }

    /// <summary>A mission without an end is already over.</summary>
    public DateTime EndedTime { get; set; }

    /// <summary>When the server last changed the mission's definition.</summary>
    public DateTime MasterUpdatedTime { get; set; }
    public DateTime ReceivedTime { get; set; }
    public DateTime CreatedTime { get; set; }
    public bool IsNew { get; private set; } = true;

    public MissionType Type => MissionType.Limited;
    public BannerForm? Banner => _banner.Form;

    /// <summary>A completion mission counts the completed missions of its group instead of its own progress.</summary>
    public int Value
    {
        get => GroupType == MissionGroup.LimitedCompletion
            ? MissionData.Instance.LimitedMissions.GetCompletedCount(GroupId)
            : _achievedCount;
        set => _achievedCount = value;
    }

    public bool IsCompleted => Value >= TargetValue;
    public float Progress => IsCompleted ? 1 : Math.Max(0, (float)Value / TargetValue);
    public bool RewardHasBeenReceived => !UnixTime.IsDefault(ReceivedTime);
    public bool IsValid => BeganTime <= ServerTime.Now && !IsEnd;
    public bool IsEnd => ServerTime.Now > EndedTime;

    /// <summary>The option value as a number, or 0 if it is not one.</summary>
    public int OptionValueInt => _optionValueInt != 0 ? _optionValueInt : _optionValueInt = ToInt(OptionValue);

    public void ReceiveReward(Action? onCancel = null) =>
        Mission.ReceiveReward(this, new LimitedMissions.ReceiveRequest(), onCancel);

    public bool SetReadMark()
    {
        var wasNew = IsNew;
        IsNew = false;
        return wasNew;
    }

    /// <summary>The id and the progress are required. A part of the definition that is missing keeps its value.</summary>
    public void Parse(Dictionary<string, object?> data)
    {
        Id = data.Int("limited_mission_id");
        ReceivedTime = data.Time("received_at");
        MasterUpdatedTime = data.Time("updated_at");
        _achievedCount = data.Int("achieved_count");

        GroupId = Read("group_id", data.Int, GroupId);
        GroupTitle = Read("group_title", data.Text, GroupTitle);
        _banner.Set(Read("banner_id", data.Int, _banner.Id));
        OrderNumber = Read("order_num", data.Int, OrderNumber);
        DisplayName = Read("title", data.Text, DisplayName);
        Description = Read("description", data.Text, Description);
        Star = Read("star", data.Int, Star);
        TargetValue = Read("target_value", data.Int, TargetValue);
        OptionValue = Read("option_value", data.Text, OptionValue);
        _optionValueInt = 0;
        MissionCategory = (MissionCategory)Read("mission_category", data.Int, (int)MissionCategory);
        GroupType = (MissionGroup)Read("group_type", data.Int, (int)GroupType);
        RewardResource = (ResourceType)Read("reward_type", data.Int, (int)RewardResource);
        RewardId = Read("reward_id", data.Int, RewardId);
        RewardCount = Read("reward_count", data.Int, RewardCount);
        BeganTime = Read("began_at", data.Time, BeganTime);
        EndedTime = Read("ended_at", data.Time, EndedTime);

        T Read<T>(string key, Func<string, T> read, T current) => data.GetValueOrDefault(key) is null ? current : read(key);
    }

    private static int ToInt(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>An option value of the form "key=value", separated by commas or line feeds. Parts without "=" are ignored.</summary>
    public class Parameter
    {
        private static readonly char[] Separators = ['='];

        public Parameter(string optionValue)
        {
            foreach (var part in optionValue.Split([',', '\n'], StringSplitOptions.TrimEntries))
            {
                if (part.Split(Separators) is [var key, var value, ..])
                    Params[key.ToLowerInvariant()] = value;
            }
        }

        public Dictionary<string, string> Params { get; } = [];

        protected int GetInt(string key) => ToInt(Params.GetValueOrDefault(key));
    }

    /// <summary>The conditions under which a clear counts. A condition of 0 is absent.</summary>
    public sealed class MasochismClearParameter(string optionValue) : Parameter(optionValue)
    {
        public int UnitRarity => GetInt("unit_rarity");
        public int StageId => GetInt("stage");
        public int ChapterId => GetInt("chapter");
        public int ShipId => GetInt("ship");

        public bool IsMetBy(BattleParameter battle)
        {
            var units = (battle.sharedProperty?.parties ?? []).Values.SelectMany(deck => deck).Append(battle.Friend?.Party).OfType<Party>();
            return Matches(ShipId, battle.sharedProperty?.ship?.Id)
                && Matches(StageId, battle.Chapter?.Form?.ParentStage?.id)
                && Matches(ChapterId, battle.Chapter?.Id)
                && units.All(unit => Matches(UnitRarity, (int)unit.SpecForm.rarity));

            static bool Matches(int condition, int? value) => condition == 0 || condition == value;
        }
    }

    public sealed class ReadStoryParameter(string optionValue) : Parameter(optionValue)
    {
        public int StoryId => GetInt("story");
    }
}
