using System.Text.Json;

namespace Orvane.Server;

/// <summary>
/// Clients simulate battles and report the outcome. The server charges the cost, rewards only battles that were started, and pays
/// first-time bonuses once.
/// </summary>
internal sealed class BattleEndpoints : Endpoints
{
    public const int FriendHelpCoins = 20;
    private const int StrangerHelpCoins = 10;
    private const int MaxHelpCoinsPerDay = 1000;

    // A three-star clear multiplies coins by 1.5, and a campaign doubles them.
    private const int MaxCoinRate = 3;

    [Path("/battles/start")]
    public void Start(
        Chapter chapter, int shipId, bool isMaster, bool isRestore,
        int consumeStamina, ItemType consumeItemType, int consumeItemId, int consumeItemCount)
    {
        if (isRestore && Player.FightingChapter != chapter.ChapterId)
            throw new Refusal("このバトルは、もう終わっています");
        Player.User.ShipId = Player.OwnedShip(shipId).ShipId;
        Player.FightingChapter = chapter.ChapterId;
        if (!isMaster)
            return;
        Player.SetChapter(chapter);
        if (isRestore)
            return;
        // A campaign or a live broadcast halves the action points.
        if (Records.Find<ChapterForm>(chapter.ChapterId) is { } form
            && (consumeStamina * 2 < form.Stamina || consumeItemCount < form.ItemCount))
            throw new Refusal(Refusal.NotAllowed);
        Player.User.SpendStamina(consumeStamina, Time);
        if (consumeItemCount > 0)
            Player.TakeItem(consumeItemType, consumeItemId, consumeItemCount);
    }

    [Path("/battles/continue")]
    public void Continue(int consumePricedCoin, Chapter chapter, bool isMaster)
    {
        if (!isMaster)
            return;
        Player.PayPricedCoin(consumePricedCoin);
        Player.SetChapter(chapter);
    }

    [Path("/battles/retire")]
    public void Retire(Chapter chapter)
    {
        Player.FightingChapter = 0;
        if (Player.Chapters.Exists(other => other.ChapterId == chapter.ChapterId))
            Player.SetChapter(chapter);
    }

    [Path("/battles/result")]
    public void Finish(
        int exp, int normalCoin, int duvereCoin, Dictionary<int, JsonElement[]> rewardItems, Growth[] parties, Chapter[] chapters,
        int chapterId, bool isMaster, Helper? friend = null)
    {
        var form = Records.Find<ChapterForm>(chapterId);
        if (Player.FightingChapter != chapterId || normalCoin > form?.MaxNormalCoin * MaxCoinRate)
            throw new Refusal(Refusal.NotAllowed);
        Player.FightingChapter = 0;

        Player.User.GainExperience(exp, Records, Time);
        Player.AddNormalCoin(normalCoin);
        Player.AddDuvereCoin(duvereCoin);
        foreach (var growth in parties)
        {
            var unit = Player.OwnedUnit(growth.PartyId);
            if (growth.Level < 0 || growth.Level > 0 && unit.Level + growth.Level > Records.MaxLevelOf(unit))
                throw new Refusal(Refusal.NotAllowed);
            unit.Level += growth.Level;
            unit.Experience += growth.Exp;
        }
        if (friend is not null)
            RewardHelperUse(friend);

        var before = Player.Chapters.Find(chapter => chapter.ChapterId == chapterId);
        foreach (var chapter in chapters)
        {
            // A guest's own chapter record is kept; only the cats gained and the points won are updated.
            if (isMaster)
                Player.SetChapter(chapter);
            else if (Player.Chapters.Find(own => own.ChapterId == chapter.ChapterId) is { } own)
                own.GainAsGuest(chapter);
        }
        foreach (var (type, items) in rewardItems)
            Give((RewardType)type, items, form, before);
    }

    /// <summary>Does nothing: a running quest's rewards are granted with its battle results.</summary>
    [Path("/running_reward_tmps/receive")]
    public void ReceiveRunningReward() { }

    private void Give(RewardType type, JsonElement[] items, ChapterForm? form, Chapter? before)
    {
        switch (type)
        {
            case RewardType.FirstCompletedCoin when before is not { CompleteCount: > 0 }:
                Player.AddPricedCoin(CoinsFor(form, reward => reward.FirstComplete));
                break;
            case RewardType.BronzeCompletedCoin when before is not { StarCount: > 0 }:
                Player.AddPricedCoin(CoinsFor(form, reward => reward.BronzeComplete));
                break;
            case RewardType.SilverCompletedCoin when before is not { StarCount: > 1 }:
                Player.AddPricedCoin(CoinsFor(form, reward => reward.SilverComplete));
                break;
            case RewardType.GoldCompletedCoin when before is not { StarCount: > 2 }:
                Player.AddPricedCoin(CoinsFor(form, reward => reward.GoldComplete));
                break;
            case RewardType.StageCompletedCoin when before is not { CompleteCount: > 0 }:
                Player.AddPricedCoin(CoinsFor(form, reward => reward.StageComplete));
                break;
            case RewardType.EvolutiveItem:
                ForEach<Material>(items, item => Player.Add(Player.EvolutiveItems, item.ItemId, item.Cnt));
                break;
            case RewardType.CustomizeItem:
                ForEach<Material>(items, item => Player.Add(Player.CustomizeItems, item.ItemId, item.Cnt));
                break;
            case RewardType.SpecialQuestItem:
                ForEach<Item>(items, item => Player.AddItem(item.ItemType, item.ItemId, item.Cnt));
                break;
            case RewardType.Treasure:
                ForEach<Treasure>(items, found =>
                {
                    var treasures = Player.AddTreasurePower(found.TreasurePowerId).Treasures;
                    treasures[found.TreasureId] = Math.Clamp(found.Rarity, treasures.GetValueOrDefault(found.TreasureId), 3);
                });
                break;
            case RewardType.SlatePiece:
                ForEach<SlatePiece>(items, found =>
                {
                    var slate = Player.AddSlate(found.SlateId);
                    if (!slate.PieceIds.Contains(found.PieceId))
                        slate.PieceIds.Add(found.PieceId);
                });
                break;
            case RewardType.Ship:
                ForEach<Ship>(items, ship => Player.AddShip(ship.ShipId));
                break;
            case RewardType.Slate:
                ForEach<Slate>(items, slate => Player.AddSlate(slate.SlateId));
                break;
            case RewardType.TreasurePower:
                ForEach<TreasurePower>(items, power => Player.AddTreasurePower(power.TreasurePowerId));
                break;
            case RewardType.Present:
                ForEach<Present>(items, present =>
                    Player.AddPresent(present.FormTypeId, present.FormId, present.Amount, present.Description, Now));
                break;
            // A cat is listed for display only; it is granted as a present.
            case RewardType.Party:
                break;
        }
    }

    private static void ForEach<T>(JsonElement[] items, Action<T> give)
    {
        foreach (var item in items)
            give(item.Deserialize<T>(Wire.JsonOptions)!);
    }

    /// <summary>The first non-zero amount found going up from the chapter through its stages to the quest.</summary>
    private int CoinsFor(ChapterForm? chapter, Func<ChapterReward, int> coins)
    {
        if (chapter is null)
            return 0;
        if (chapter.Reward is { } own && coins(own) > 0)
            return coins(own);
        var quest = 0;
        for (var stage = Records.Find<StageForm>(chapter.ParentStage); stage is not null; stage =
            Records.Find<StageForm>(stage.ParentStage))
        {
            if (stage.Reward is { } reward && coins(reward) > 0)
                return coins(reward);
            quest = stage.Quest;
        }
        return Records.Find<QuestForm>(quest)?.Reward is { } last ? coins(last) : 0;
    }

    /// <summary>Pays coins for using a helper, once a day per helper. Followed players pay more.</summary>
    private void RewardHelperUse(Helper helper)
    {
        var user = Player.User;
        var isFirstToday = !Player.HelpedAt.TryGetValue(helper.Id, out var last) || !IsToday(last);
        Player.HelpedAt[helper.Id] = Time;
        if (!IsToday(user.DailyHelpedChangedAt))
            user.DailyHelpedCoin = 0;
        if (!isFirstToday || user.DailyHelpedCoin >= MaxHelpCoinsPerDay)
            return;
        var coins = helper.Followable ? StrangerHelpCoins : FriendHelpCoins;
        Player.AddDuvereCoin(coins);
        user.DailyHelpedCoin += coins;
        user.DailyHelpedChangedAt = Time;
        if (!Neighbours.Contains(helper.Id) && Store.Load(helper.Id) is { } owner)
        {
            owner.HelpedCount++;
            owner.HelpedCoin += coins;
            Store.Save(owner);
        }
    }

    private enum RewardType
    {
        FirstCompletedCoin = 1,
        BronzeCompletedCoin = 2,
        SilverCompletedCoin = 3,
        GoldCompletedCoin = 4,
        EvolutiveItem = 5,
        Treasure = 6,
        CustomizeItem = 7,
        SlatePiece = 8,
        SpecialQuestItem = 9,
        Ship = 10,
        StageCompletedCoin = 11,
        TreasurePower = 12,
        Slate = 13,
        Present = 14,
        Party = 15,
    }

    /// <summary>The levels and experience that a cat gained in the battle.</summary>
    internal sealed record Growth(int PartyId, int Level, int Exp);

    internal sealed record Helper(string Id, bool Followable);

    private sealed record Treasure(int TreasureId, int TreasurePowerId, int Rarity);

    private sealed record SlatePiece(int PieceId, int SlateId);
}
