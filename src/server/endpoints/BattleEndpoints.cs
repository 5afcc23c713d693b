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
    private const int ContinuePrice = 5;
    private const int MaxMultiplayerCoins = 100;
    private const int MaxDropsPerKind = 10;

    // Treasure powers multiply experience; this leaves room for several of them.
    private const int MaxExperienceRate = 2;

    [Path("/battles/start")]
    public void Start(
        Chapter chapter, int shipId, bool isMaster, bool isRestore,
        int consumeStamina, ItemType consumeItemType, int consumeItemId, int consumeItemCount)
    {
        Check(chapter);
        if (isRestore && Player.FightingChapter != chapter.ChapterId)
            throw new Refusal("このバトルは、もう終わっています");
        Player.User.ShipId = Player.OwnedShip(shipId).ShipId;
        Player.FightingChapter = chapter.ChapterId;
        if (!isRestore)
            Player.IsFightingAsGuest = !isMaster;
        if (Player.IsFightingAsGuest)
            return;
        Player.SetChapter(chapter);
        if (isRestore)
            return;
        // A campaign or a live broadcast halves the action points.
        if (Records.Find<ChapterForm>(chapter.ChapterId) is { } form
            && (consumeStamina * 2L < form.Stamina || consumeItemCount < form.ItemCount))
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
        Check(chapter);
        Refusal.Unless(consumePricedCoin == ContinuePrice);
        Player.PayPricedCoin(ContinuePrice);
        Player.SetChapter(chapter);
    }

    [Path("/battles/retire")]
    public void Retire(Chapter chapter)
    {
        Check(chapter);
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
        Refusal.Unless(chapterId > 0 && chapterId == Player.FightingChapter);
        Refusal.Unless(exp >= 0 && duvereCoin <= MaxMultiplayerCoins);
        Refusal.Unless(form is null || exp <= form.PlayerExp * MaxExperienceRate && normalCoin <= MaxCoinsOf(form));
        Refusal.Unless(parties.Length <= Deck.SlotCount && parties.DistinctBy(growth => growth.PartyId).Count() == parties.Length);
        Player.FightingChapter = 0;
        // Only the player who paid for the battle gets the master's share.
        isMaster &= !Player.IsFightingAsGuest;

        Player.User.GainExperience(exp, Records, Time);
        Player.AddNormalCoin(normalCoin);
        Player.AddDuvereCoin(duvereCoin);
        foreach (var growth in parties)
            Grow(growth, form);
        if (friend is not null && isMaster)
            RewardHelperUse(friend);

        var before = Player.Chapters.Find(chapter => chapter.ChapterId == chapterId);
        var (clearsBefore, starsBefore) = (before?.CompleteCount ?? 0, before?.StarCount ?? 0);
        foreach (var chapter in chapters)
        {
            Check(chapter);
            // A guest's own chapter record is kept; only the cats gained and the points won are updated.
            if (isMaster)
                Player.SetChapter(chapter);
            else if (Player.Chapters.Find(own => own.ChapterId == chapter.ChapterId) is { } own)
                own.GainAsGuest(chapter);
        }
        var after = isMaster ? CountClear(chapterId, clearsBefore) : null;
        foreach (var (type, items) in rewardItems)
        {
            if (after is not null)
                GiveProgressReward((RewardType)type, items, form, new Progress(clearsBefore == 0, starsBefore, after.StarCount));
            GiveDrop((RewardType)type, items);
        }
    }

    /// <summary>Does nothing: a running quest's rewards are granted with its battle results.</summary>
    [Path("/running_reward_tmps/receive")]
    public void ReceiveRunningReward() { }

    /// <summary>A three-star clear multiplies the coins by 1.5, rounded up, and a campaign doubles them.</summary>
    private static int MaxCoinsOf(ChapterForm form) => 2 * (int)Math.Ceiling(form.MaxNormalCoin * 1.5);

    private void Check(Chapter chapter)
    {
        Records.Require(nameof(ChapterForm), chapter.ChapterId);
        Refusal.Unless(chapter.IsValid());
    }

    /// <summary>
    /// The reported experience is the change within the level. It is negative if a new level used up earlier experience, or if
    /// the cat reached its level cap, where the rest is discarded.
    /// </summary>
    private void Grow(Growth growth, ChapterForm? form)
    {
        var unit = Player.OwnedUnit(growth.PartyId);
        var levelsLeft = Math.Max(0, Records.MaxLevelOf(unit) - unit.Level);
        Refusal.Unless(growth.Level >= 0 && growth.Level <= levelsLeft && growth.Exp >= -unit.Experience);
        var earned = (long)Records.ExperienceFor(unit, growth.Level) + growth.Exp;
        Refusal.Unless(earned >= 0 || growth.Level == levelsLeft);
        Refusal.Unless(form is null || earned <= form.UnitExp * MaxExperienceRate);
        unit.Level += growth.Level;
        unit.Experience += growth.Exp;
    }

    /// <summary>The server counts the clear itself, so that a client cannot repeat its first clear by not reporting it.</summary>
    private Chapter CountClear(int chapterId, int clearsBefore)
    {
        Player.AddChapter(chapterId);
        var chapter = Player.Chapters.Find(own => own.ChapterId == chapterId)!;
        chapter.CompleteCount = Player.Raised(clearsBefore, 1, int.MaxValue);
        return chapter;
    }

    /// <summary>Grants the rewards for first-time progress, which guests do not get.</summary>
    private void GiveProgressReward(RewardType type, JsonElement[] items, ChapterForm? form, Progress progress)
    {
        switch (type)
        {
            case RewardType.FirstCompletedCoin when progress.IsFirstClear:
                Player.AddPricedCoin(CoinsFor(form, reward => reward.FirstComplete));
                break;
            case RewardType.BronzeCompletedCoin when progress.Reached(stars: 1):
                Player.AddPricedCoin(CoinsFor(form, reward => reward.BronzeComplete));
                break;
            case RewardType.SilverCompletedCoin when progress.Reached(stars: 2):
                Player.AddPricedCoin(CoinsFor(form, reward => reward.SilverComplete));
                break;
            case RewardType.GoldCompletedCoin when progress.Reached(stars: 3):
                Player.AddPricedCoin(CoinsFor(form, reward => reward.GoldComplete));
                break;
            case RewardType.StageCompletedCoin when progress.IsFirstClear:
                Player.AddPricedCoin(CoinsFor(form, reward => reward.StageComplete));
                break;
            case RewardType.Ship:
                foreach (var ship in Read<Ship>(items, max: 1))
                {
                    Refusal.Unless(WorldShips.IsEarned(Records, Player, ship.ShipId));
                    Receive(ResourceType.Ship, ship.ShipId, 1);
                }
                break;
            case RewardType.Slate:
                foreach (var slate in Read<Slate>(items))
                    AddSlate(slate.SlateId);
                break;
            case RewardType.TreasurePower:
                foreach (var power in Read<TreasurePower>(items))
                    AddTreasurePower(power.TreasurePowerId);
                break;
        }
    }

    /// <summary>Grants the rewards that guests get too. A cat is listed for display only; it is granted as a present.</summary>
    private void GiveDrop(RewardType type, JsonElement[] items)
    {
        switch (type)
        {
            case RewardType.EvolutiveItem:
                GiveItems(ResourceType.EvolutiveItem, items);
                break;
            case RewardType.CustomizeItem:
                GiveItems(ResourceType.CustomizeItem, items);
                break;
            case RewardType.SpecialQuestItem:
                GiveItems(ResourceType.SpecialQuestItem, items);
                break;
            case RewardType.Treasure:
                foreach (var found in Read<Treasure>(items, max: 1))
                {
                    Records.Require("TreasureForm", found.TreasureId);
                    var treasures = AddTreasurePower(found.TreasurePowerId).Treasures;
                    treasures[found.TreasureId] = Math.Clamp(found.Rarity, treasures.GetValueOrDefault(found.TreasureId), 3);
                }
                break;
            case RewardType.SlatePiece:
                foreach (var found in Read<SlatePiece>(items, max: 1))
                {
                    Records.Require("SlatePieceForm", found.PieceId);
                    var slate = AddSlate(found.SlateId);
                    if (!slate.PieceIds.Contains(found.PieceId))
                        slate.PieceIds.Add(found.PieceId);
                }
                break;
            case RewardType.Present:
                foreach (var present in Read<Present>(items))
                    AddClientPresent(present.FormTypeId, present.FormId, present.Amount, present.Description);
                break;
        }
    }

    private void GiveItems(ResourceType type, JsonElement[] items)
    {
        var drops = Read<Material>(items);
        Refusal.Unless(drops.Sum(drop => (long)drop.Cnt) <= MaxDropsPerKind);
        foreach (var drop in drops)
            Receive(type, drop.ItemId, drop.Cnt);
    }

    private void Receive(ResourceType type, int id, int count)
    {
        Records.Require(type, id);
        Player.Receive(type, id, count, Now);
    }

    private Slate AddSlate(int id)
    {
        Records.Require("SlateForm", id);
        return Player.AddSlate(id);
    }

    private TreasurePower AddTreasurePower(int id)
    {
        Records.Require(ResourceType.TreasurePower, id);
        return Player.AddTreasurePower(id);
    }

    private static T[] Read<T>(JsonElement[] items, int max = int.MaxValue)
    {
        Refusal.Unless(items.Length <= max);
        return Array.ConvertAll(items, item => item.Deserialize<T>(Wire.JsonOptions)!);
    }

    /// <summary>The first non-zero amount found going up from the chapter through its stages to the quest.</summary>
    private int CoinsFor(ChapterForm? chapter, Func<ChapterReward, int> coins)
    {
        if (chapter is null)
            return 0;
        if (chapter.Reward is { } own && coins(own) > 0)
            return coins(own);
        var quest = 0;
        for (var id = chapter.ParentStage; Records.Find<StageForm>(id) is { } stage; id = stage.ParentStage)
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

    /// <summary>How a clear has changed the stored chapter.</summary>
    private sealed record Progress(bool IsFirstClear, int StarsBefore, int Stars)
    {
        public bool Reached(int stars) => StarsBefore < stars && stars <= Stars;
    }

    private sealed record Treasure(int TreasureId, int TreasurePowerId, int Rarity);

    private sealed record SlatePiece(int PieceId, int SlateId);
}
