namespace Orvane.Server;

/// <summary>A gacha's drop rates: a percentage for each rarity, divided evenly among its cats.</summary>
internal sealed record GachaOffer(int Id, GachaOffer.Group[] Shares)
{
    /// <param name="LastShare">The rate for the last cat of a multiple draw.</param>
    internal sealed record Group(int Stars, double Share, int[] Cats, double? LastShare);
}

/// <summary>A sequence of daily login rewards.</summary>
internal sealed record LoginSheet(int Id, LoginSheet.SheetKind Kind, string Name, LoginSheet.Day[] Days)
{
    internal enum SheetKind
    {
        /// <summary>Starts over when it is full.</summary>
        Daily,
        /// <summary>For new players, once.</summary>
        StartDash,
    }

    internal sealed record Day(ResourceType Type, int Id, int Count);
}

internal sealed record MedalGift(int Id, ResourceType Type, int FormId, int Amount, int Medal);

/// <summary>A campaign that repeats every week.</summary>
internal sealed record TimeCampaign(int Id, TimeCampaign.Kind TypeId, DayOfWeek From, int Days)
{
    internal enum Kind
    {
        ApHalf = 1,
        PowerUpCoinHalf = 2,
        CoinReward = 3,
        TreasureReward = 4,
        SlateReward = 5,
    }

    /// <summary>The occurrence that is running at the given time, or else the next one.</summary>
    public (DateTime From, DateTime To) WindowAt(DateTime time)
    {
        var from = time.Date.AddDays(From - time.DayOfWeek);
        if (from.AddDays(Days) <= time)
            from = from.AddDays(7);
        return (from, from.AddDays(Days));
    }
}

/// <summary>A mission that repeats every month.</summary>
internal sealed record MonthlyMission(
    int Id, string Title, string Description, int Star, int TargetValue, int MissionCategory, int GroupType,
    ResourceType RewardType, int RewardId, int RewardCount);

internal sealed record GiftCode(int Id, string Code, string Name, ResourceType Type, int FormId, int Amount);
