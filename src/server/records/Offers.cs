using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>A sequence of daily login rewards.</summary>
internal sealed record LoginSheet(
    int Id, LoginSheet.SheetKind Kind, string Name, Recurrence When, LoginSheet.Day[] Days, LoginSheet.Animation[]? Animations)
{
    internal enum SheetKind
    {
        /// <summary>Starts over when it is full.</summary>
        Daily,
        /// <summary>For new players, once.</summary>
        StartDash,
        /// <summary>Once in each window.</summary>
        Limited,
        /// <summary>Gives all its days at the first login of each window, and plays its animations.</summary>
        Special,
    }

    internal sealed record Day(ResourceType Type, int Id, int Count);

    /// <summary>A motion of the guide, and a voice or an empty string.</summary>
    internal sealed record Animation(string AnimationName, string Cv);
}

/// <summary>An offer of the medal exchange. One with dates is featured while it lasts.</summary>
internal sealed record MedalGift(int Id, ResourceType Type, int FormId, int Amount, int Medal)
{
    public Recurrence When { get; init; } = Recurrence.Always;
}

/// <summary>A sample pack of diamonds. The shop shows it but does not sell it.</summary>
internal sealed record DiamondPack(int Id, int TypeId, string Name, string Description, int Amount);

/// <summary>A recurring period in which a cost is reduced or a reward is increased.</summary>
internal sealed record TimeCampaign(int Id, TimeCampaign.Kind TypeId, Recurrence When)
{
    internal enum Kind
    {
        ApHalf = 1,
        PowerUpCoinHalf = 2,
        CoinReward = 3,
        TreasureReward = 4,
        SlateReward = 5,
    }
}

/// <summary>The days on which the advent quest with this id is open.</summary>
internal sealed record AdventSchedule(int Id, Recurrence When);

/// <summary>A mission that returns with each window of its rule. Ids are below 100.</summary>
/// <param name="GroupTitle">"{month}" stands for the month in which the window begins.</param>
/// <param name="GroupType">The client's counter that advances the mission.</param>
internal sealed record LimitedMission(
    int Id, int GroupId, string GroupTitle, int BannerId, Recurrence When, string Title, string Description, int Star,
    int MissionCategory, int GroupType, int TargetValue, string OptionValue, ResourceType RewardType, int RewardId, int RewardCount)
{
    /// <summary>Whether it counts the other completed missions of its group.</summary>
    public bool IsCompletion => GroupType == 10001;
}

/// <summary>A code that can be used once or, if it has a rule, once for each of its windows.</summary>
internal sealed record GiftCode(int Id, string Code, string Name, ResourceType Type, int FormId, int Amount)
{
    public Recurrence When { get; init; } = Recurrence.Always;
}

/// <summary>The present for a completed invitation. The id is the number of that invitation, from 1.</summary>
internal sealed record InvitationGift(int Id, string Name, ResourceType Type, int FormId, int Amount);
