using Orvane.Calendar;

namespace Orvane.Server;

/// <summary>
/// Clients simulate battles and report the outcome. The server charges the cost, rewards only battles that were started, and keeps the
/// rewards within what the chapter's record allows.
/// </summary>
internal sealed class BattleEndpoints : Endpoints
{
    public const int FriendHelpCoins = 20;
    private const int StrangerHelpCoins = 10;
    private const int MaxHelpCoinsPerDay = 1000;
    private const int ContinuePrice = 5;
    private const int HostCoins = 100;
    private const int GuestCoins = 50;

    // Treasure powers multiply experience; this leaves room for several of them.
    private const int MaxExperienceRate = 2;

    internal enum BattleMode
    {
        Single,
        Multi,
    }

    [Path("/battles/start")]
    public void Start(Chapter chapter, int shipId, bool isMaster, bool isRestore, int consumeStamina)
    {
        var form = Records.Get<ChapterForm>(chapter.ChapterId);
        Player.User.ShipId = Player.OwnedShip(shipId).ShipId;
        if (!isRestore)
            Begin(form, isMaster, consumeStamina);
        else if (Player.FightingChapter != form.Id)
            throw new Refusal("このバトルは、もう終わっています");
        if (!Player.IsFightingAsGuest)
            CopyPlayState(chapter);
    }

    [Path("/battles/continue")]
    public void Continue(int consumePricedCoin, Chapter chapter, bool isMaster)
    {
        if (!isMaster)
            return;
        Refusal.Unless(consumePricedCoin == ContinuePrice);
        Player.PayPricedCoin(ContinuePrice);
        CopyPlayState(chapter);
    }

    [Path("/battles/retire")]
    public void Retire(Chapter chapter)
    {
        Player.FightingChapter = 0;
        CopyPlayState(chapter);
    }

    /// <param name="chapters">The chapters that the win has changed. In a challenge they carry the next bosses.</param>
    [Path("/battles/result")]
    public void Finish(
        int exp, int normalCoin, Drops rewardItems, Growth[] parties, Chapter chapter, Chapter[] chapters, BattleMode battleMode,
        Helper? friend = null)
    {
        var form = Records.Get<ChapterForm>(chapter.ChapterId);
        Refusal.Unless(form.Id == Player.FightingChapter);
        Refusal.Unless(exp >= 0 && exp <= form.PlayerExp * MaxExperienceRate && normalCoin <= MaxCoinsOf(form));
        Refusal.Unless(parties.Length <= Deck.SlotCount && parties.DistinctBy(growth => growth.PartyId).Count() == parties.Length);
        Player.FightingChapter = 0;

        Player.User.GainExperience(exp, Records, Time);
        Player.AddNormalCoin(normalCoin);
        if (battleMode == BattleMode.Multi)
            Player.AddDuvereCoin(Player.IsFightingAsGuest ? GuestCoins : HostCoins);
        foreach (var growth in parties)
            Grow(growth, form);

        if (!Player.IsFightingAsGuest)
        {
            new ClearRewards(Batch, form).Book(chapter);
            new Invitations(Batch, Player).SendDueGifts();
            Array.ForEach(chapters, CopyPlayState);
            if (friend is not null)
                RewardHelperUse(friend);
        }
        new DropRewards(Batch, form).Grant(rewardItems);
    }

    /// <summary>Does nothing: a running quest's rewards are granted with its battle results.</summary>
    [Path("/running_reward_tmps/receive")]
    public void ReceiveRunningReward() { }

    /// <summary>Only the start needs an open quest, so a battle can be resumed and won after the quest has ended.</summary>
    private void Begin(ChapterForm form, bool isMaster, int stamina)
    {
        if (!IsOpenSomewhere(ScheduleOf(form)))
            throw new Refusal("このクエストは終わりました");
        (Player.FightingChapter, Player.FightingSince, Player.IsFightingAsGuest) = (form.Id, Time, !isMaster);
        if (!isMaster)
            return;

        // The tutorial's battles are never unlocked.
        Refusal.Unless(Player.FindChapter(form.Id) is not null || Quests.QuestOf(form).Type == QuestType.Others);
        // A campaign halves the action points, but so does a live broadcast, which the server cannot see.
        Refusal.Unless(stamina == form.Stamina || stamina == (form.Stamina + 1) / 2);
        Player.User.SpendStamina(stamina, Time);
        if (form.ItemCount > 0)
            Player.TakeItem(form.ItemType, form.ItemId, form.ItemCount);
    }

    private Recurrence ScheduleOf(ChapterForm form)
    {
        if (form.Weekdays is [var day, ..])
            return Recurrence.Parse($"weekly {day.ToString()[..3]}");
        var quest = Quests.QuestOf(form);
        return Records.Find<AdventSchedule>(quest.Id)?.When ?? quest.When ?? Recurrence.Always;
    }

    private void CopyPlayState(Chapter reported) => Player.FindChapter(reported.ChapterId)?.CopyPlayState(reported);

    /// <summary>Three stars multiply the coins by 1.5, rounded up. A campaign at any time of the battle may have doubled them.</summary>
    private int MaxCoinsOf(ChapterForm form)
    {
        var isDoubled = Quests.QuestOf(form).Type is QuestType.Normal or QuestType.WorldEvent
            && HasCampaignRun(TimeCampaign.Kind.CoinReward, since: DateTimeOffset.FromUnixTimeSeconds(Player.FightingSince));
        return (isDoubled ? 2 : 1) * (int)Math.Ceiling(form.MaxNormalCoin * 1.5);
    }

    /// <summary>
    /// The reported experience is the change within the level. It is negative if a new level used up earlier experience, or if
    /// the cat reached its level cap, where the rest is discarded.
    /// </summary>
    private void Grow(Growth growth, ChapterForm form)
    {
        var unit = Player.OwnedUnit(growth.PartyId);
        var levelsLeft = Math.Max(0, Records.MaxLevelOf(unit) - unit.Level);
        Refusal.Unless(growth.Level >= 0 && growth.Level <= levelsLeft && growth.Exp >= -unit.Experience);
        var earned = (long)Records.ExperienceFor(unit, growth.Level) + growth.Exp;
        Refusal.Unless(earned >= 0 || growth.Level == levelsLeft);
        Refusal.Unless(earned <= form.UnitExp * MaxExperienceRate);
        unit.Level += growth.Level;
        unit.Experience += growth.Exp;
    }

    /// <summary>Pays coins for using a helper, once a day per helper. Followed players pay more.</summary>
    private void RewardHelperUse(Helper helper)
    {
        if (Store.Load(helper.Id) is not { } owner)
        {
            // An honest client names such a player only if a damaged database has lost them.
            Player.IsOutOfStep = true;
            return;
        }
        var user = Player.User;
        var isFirstToday = !Player.HelpedAt.TryGetValue(helper.Id, out var last) || !IsToday(last);
        foreach (var id in Player.HelpedAt.Where(helped => !IsToday(helped.Value)).Select(helped => helped.Key).ToList())
            Player.HelpedAt.Remove(id);
        Player.HelpedAt[helper.Id] = Time;
        if (!IsToday(user.DailyHelpedChangedAt))
            user.DailyHelpedCoin = 0;
        if (!isFirstToday || user.DailyHelpedCoin >= MaxHelpCoinsPerDay)
            return;
        var coins = Store.FollowedBy(user.Id).Contains(helper.Id) ? FriendHelpCoins : StrangerHelpCoins;
        // The client prices the helper by its own list, which may be stale.
        Player.IsOutOfStep |= helper.Followable != (coins == StrangerHelpCoins);
        Player.AddDuvereCoin(coins);
        user.DailyHelpedCoin += coins;
        user.DailyHelpedChangedAt = Time;
        if (!Neighbours.Contains(helper.Id))
        {
            owner.HelpedCount++;
            owner.HelpedCoin += coins;
            Store.Save(owner);
        }
    }

    /// <summary>The levels and experience that a cat gained in the battle.</summary>
    internal sealed record Growth(int PartyId, int Level, int Exp);

    internal sealed record Helper(string Id, bool Followable);
}
