/*
 * Gives typed views of the game's master data on ranks, missions, cats, ships, gachas and events.
 * Records finds the JSON by class name and id, deserializes it at the first lookup and then hands
 * out the same cached instance, so a renamed class no longer finds its data and callers must not
 * change the arrays. A parameter without a JSON name is read in snake case, such as Id from "id".
 * Fields that the data leaves out become 0, null or the enum member with value 0.
 */
using System.Text.Json.Serialization;
using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>
/// MaxFollowers is null where the data has no value, which callers can tell apart from a limit of
/// 0.
/// </summary>
internal sealed record RankForm(
    [property: JsonPropertyName("_experienceForRankingUp")] int Experience,
    [property: JsonPropertyName("_maxStamina")] int MaxStamina,
    [property: JsonPropertyName("_maxFollowings")] int MaxFollowings,
    [property: JsonPropertyName("_maxFollowers")] int? MaxFollowers);

/// <summary>An item that raises the level cap of a cat of its rarity.</summary>
internal sealed record LimitOver(Rarity Rarity);

/// <summary>
/// Type stays text, so kinds that the server does not know still load. Successors is null if the
/// data omits it.
/// </summary>
internal sealed record MissionForm(
    string? Type,
    [property: JsonPropertyName("displayName")] string Name,
    [property: JsonPropertyName("rewardResource")] ResourceType RewardType,
    [property: JsonPropertyName("rewardId")] int RewardId,
    [property: JsonPropertyName("rewardCount")] int RewardCount,
    [property: JsonPropertyName("_gainedMissions")] int[]? Successors,
    [property: JsonPropertyName("onlyOnce")] bool OnlyOnce,
    [property: JsonPropertyName("day")] int Day)
{
    public bool IsDaily => Type == "Daily";
}

/// <summary>A cat and the spec id of each evolution stage.</summary>
internal sealed record PartyForm([property: JsonPropertyName("_parties")] int[] Stages);

/// <summary>
/// Both arrays can be null. LevelCosts and RarityTable are single numbers; the price arrays are in
/// PartyLevelupCostsForm and RarityTypeTableForm.
/// </summary>
internal sealed record PartySpecForm(
    [property: JsonPropertyName("rarity")] Rarity Rarity,
    [property: JsonPropertyName("_evolutiveItems")] int[]? EvolutiveItems,
    [property: JsonPropertyName("requiredCountsOfEvolutiveItem")] int[]? EvolutiveItemCounts,
    [property: JsonPropertyName("_levelupCosts")] int LevelCosts,
    [property: JsonPropertyName("_rarityTypeTable")] int RarityTable);

/// <summary>The cost of going from each level to the next.</summary>
internal sealed record PartyLevelupCostsForm(
    [property: JsonPropertyName("_levels")] int[] Levels,
    [property: JsonPropertyName("_coins")] int[] Coins)
{
    /// <summary>
    /// Pairs the arrays by position: with Levels [1, 2] and Coins [100, 250], level 2 is at index 1
    /// and costs 250. A level that is not listed, such as 3, costs 0 instead of failing, so 0 can
    /// also mean "no such step".
    /// </summary>
    public int this[int level] => Array.IndexOf(Levels, level) is >= 0 and var index ? Coins[index] : 0;
}

/// <summary>
/// The data may use these names, so renaming a member can break reading. Prices in
/// RarityTypeTableForm go by the position of a rarity in its Rarities array, not by the number
/// here.
/// </summary>
internal enum Rarity
{
    None,
    Normal,
    Rare,
    HighRare,
    SuperRare,
    UltraRare,
}

/// <summary>Prices by rarity, as parallel arrays.</summary>
internal sealed record RarityTypeTableForm(
    [property: JsonPropertyName("_rarityTypes")] Rarity[] Rarities,
    [property: JsonPropertyName("_evolveCosts")] int[] EvolveCosts,
    [property: JsonPropertyName("_sellNormalCoins")] int[] SellNormalCoins,
    [property: JsonPropertyName("_sellMedals")] int[] SellMedals);

internal sealed record ShipForm([property: JsonPropertyName("equipments")] ShipForm.Equipment[] Equipments)
{
    /// <summary>The cost of each level, starting with level 1.</summary>
    internal sealed record Equipment([property: JsonPropertyName("levelDetails")] Level[] Levels);

    internal sealed record Level(
        [property: JsonPropertyName("normalCoin")] int NormalCoin,
        [property: JsonPropertyName("_customizeItem")] int CustomizeItem,
        [property: JsonPropertyName("customizeItemCount")] int CustomizeItemCount);
}

/// <summary>
/// Holds the price and limits only; the cats and their chances are in GachaOffer. JSON names are
/// case-sensitive, so "CeilCount" needs its capital or the value would stay 0.
/// </summary>
internal sealed record GachaForm(
    int Id,
    [property: JsonPropertyName("name")] string Name,
    [property: JsonPropertyName("setId")] int SetId,
    [property: JsonPropertyName("orderId")] int OrderId,
    [property: JsonPropertyName("cost")] int Cost,
    [property: JsonPropertyName("gachaType")] GachaType Type,
    [property: JsonPropertyName("gachaCount")] int Count,
    [property: JsonPropertyName("ticketType")] TicketType Ticket,
    [property: JsonPropertyName("limitCount")] int LimitCount,
    [property: JsonPropertyName("CeilCount")] int CeilCount);

internal enum GachaType
{
    DuvereCoin,
    PricedCoin,
    HighRareLimited,
    SuperRareLimited,
    UltraRareLimited,
    Tutorial,
}

/// <summary>
/// Shares three names with GachaType but not their numbers: HighRareLimited is 1 here and 2 there.
/// Convert by name, not by a cast.
/// </summary>
internal enum TicketType
{
    None,
    HighRareLimited,
    SuperRareLimited,
    UltraRareLimited,
}

/// <summary>A time-limited event that counts the enemies defeated by all players.</summary>
internal sealed record KillCountEventForm(
    int Id,
    Recurrence When,
    [property: JsonPropertyName("Rewards")] KillCountEventForm.Reward[] Rewards)
{
    internal sealed record Reward(
        [property: JsonPropertyName("count")] int Count,
        [property: JsonPropertyName("countType")] KillCountType CountType,
        [property: JsonPropertyName("type")] ResourceType Type,
        [property: JsonPropertyName("rewardId")] int RewardId,
        [property: JsonPropertyName("rewardValue")] int RewardValue);
}

/// <summary>
/// All is 0, so a reward without a "countType" is read as All.
/// </summary>
internal enum KillCountType
{
    All,
    Personal,
}

/// <summary>Only a home event has a present. Its message describes it.</summary>
internal sealed record StoryForm(
    int Id,
    string? Kind,
    [property: JsonPropertyName("_type")] ResourceType Type,
    [property: JsonPropertyName("_rewardId")] int RewardId,
    [property: JsonPropertyName("_rewardValue")] int RewardValue,
    [property: JsonPropertyName("_message")] string? Message)
{
    /// <summary>The state of a story whose present has been granted.</summary>
    public const int Received = 2;

    /// <summary>The client offers home events on this day only.</summary>
    public static readonly Recurrence HomeEventDay = Recurrence.Parse("yearly 4/1");

    public bool IsHomeEvent => Kind == "HomeEvent";
}
