using Orvane.Stages;

namespace Orvane;

/// <summary>
/// Calculates what a won battle yields and applies it to the local player's data. Progress and its bonuses go to the master only; a
/// solo player is always the master.
/// </summary>
public sealed class BattleReward : Reward
{
    /// <summary>The bonuses for one, two and three stars.</summary>
    public static readonly IReadOnlyList<RewardType> StarBonuses =
        [RewardType.BronzeCompletedCoin, RewardType.SilverCompletedCoin, RewardType.GoldCompletedCoin];

    private readonly List<Party> _parties = [];

    /// <summary>The player's experience.</summary>
    public int exp { get; private set; }

    /// <summary>The rank that received the experience. It keeps its previous values even if the profile is replaced.</summary>
    public Rank Rank { get; private set; } = null!;

    /// <summary>The player's own units that received experience.</summary>
    public IReadOnlyList<Party> Parties => _parties;
    public bool isMaster { get; private set; }

    /// <summary>0 if the win released no story.</summary>
    public int ReleasedStoryId { get; private set; }

    private static GameData Data => GameData.Instance;

    /// <summary>Records the clear in the chapter and grants its rewards.</summary>
    /// <param name="chapter">The chapter that was won. On a guest, a copy of the master's.</param>
    /// <param name="elapsedTime">The clear time in seconds.</param>
    /// <param name="status">The ship's status, which holds the experience and drop rates.</param>
    /// <param name="battle">The units, the helper, the mode and the player's role.</param>
    /// <param name="playerIndex">The player's position in the room when the battle started.</param>
    public void Gain(Chapter chapter, float elapsedTime, DefenseLineStatus status, BattleParameter battle, int playerIndex)
    {
        Clear();
        isMaster = battle.IsMasterClient;
        chapter.Complete(elapsedTime);
        if (isMaster)
            Data.Chapters.AddForce(chapter);

        var form = chapter.Form!;
        AddPlayerExperience((int)MathF.Ceiling(form.PlayerExp * status.playerExpRate));
        AddPartyExperience((int)MathF.Ceiling(form.UnitExp * status.partyExpRate), FindOwnUnits(battle, playerIndex));
        NormalCoin = form.CalculateNormalCoin(chapter.RecentStarCount);
        DuvereCoin = battle.battleMode == BattleMode.Multi ? Consts.MultiCoins[isMaster ? MultiCoinType.Master : MultiCoinType.Guest] : 0;
        Data.Player.AddNormalCoinClamp(NormalCoin);
        Data.Player.AddDuvereCoin(DuvereCoin);

        var drops = new BattleDrops(this, form, status);
        if (isMaster)
            GainAsMaster(chapter, drops, battle.Friend);
        else
            GainAsGuest(form, drops);
    }

    /// <summary>For developers: grants a chapter's progress rewards without a battle.</summary>
    public void ClearAllChapter(Chapter chapter)
    {
        Clear();
        var status = new DefenseLineStatus();
        status.Initialize(Data.Ships.Find(1)!, chapter);
        var drops = new BattleDrops(this, chapter.Form!, status);
        AddProgress(chapter);
        drops.AddSlatePiece();
        drops.AddTreasures();
        AddRunningReward(chapter);
    }

    public override void Clear()
    {
        base.Clear();
        _parties.Clear();
        ReleasedStoryId = 0;
    }

    /// <summary>The one-time rewards whose points the latest clear has reached.</summary>
    public static ChallengeReward[] FindGainableChallengeRewards(Chapter chapter) =>
        chapter.ChallengeInfo is { ChallengeForm: { } form } info
            ? [.. form.Rewards.TakeWhile(reward => reward.point <= info.CurrentPoint).Where(reward => reward.point > info.PreviousPoint)]
            : [];

    /// <summary>The repeating rewards of the latest clear, each once for every step that it has reached.</summary>
    public static ChallengeRepeatReward[] FindGainableChallengeRepeatRewards(Chapter chapter)
    {
        if (chapter.ChallengeInfo is not { ChallengeForm: { } form } info)
            return [];
        var gained = new List<ChallengeRepeatReward>();
        foreach (var reward in form.RepeatRewards.Where(reward => reward.perPoint > 0))
        {
            for (var point = reward.GetNextPoint(info.PreviousPoint); point <= info.CurrentPoint; point += reward.perPoint)
                gained.Add(reward);
        }
        return [.. gained];
    }

    public static ChallengeReward? GetNextReward(IEnumerable<ChallengeReward> rewards, int currentPoint) =>
        rewards.FirstOrDefault(reward => reward.point > currentPoint);

    public static ChallengeRepeatReward? GetNextRepeatReward(IEnumerable<ChallengeRepeatReward> rewards, int currentPoint) =>
        rewards.MinBy(reward => reward.GetNextPoint(currentPoint));

    /// <summary>The running rewards that the latest clear has earned. There are none until the whole area is cleared.</summary>
    public static (RunningArea.RunningReward[] Stars, RunningArea.RunningBestTimeReward? BestTime) FindGainableRunningRewards(
        Chapter played)
    {
        if (played.Form?.ParentStage is not RunningArea area || !area.IsComplete())
            return ([], null);
        var others = area.Chapters.Where(form => form.id != played.Id).Select(form => form.Belonging!).ToList();
        var otherStars = others.Select(chapter => chapter.StarCount).Append(Consts.StarCount).Min();
        var otherTime = others.Sum(chapter => Math.Max(0, chapter.BestTime));

        var (starsBefore, stars) = (Math.Min(otherStars, played.PreviousStarCount), Math.Min(otherStars, played.StarCount));
        var bestTime = area.runningBestTimeReward;
        var wasInTime = !played.IsCompletePrevious() && IsInTime(played.previousBestTime);
        return ([.. area.RunningRewards.Take(starsBefore..stars)], IsInTime(played.BestTime) && !wasInTime ? bestTime : null);

        bool IsInTime(float time) => time > 0 && otherTime + time <= bestTime.clearTime;
    }

    public static string GetRunningDescription(RunningArea area, int starCount) =>
        $"{area.Quest!.RewardReason} Lv.{area.Lv} {(area.Chapters.Length == 1 ? "" : "全て")}{new string('★', starCount)}以上";

    /// <summary>A helper's unit follows the five slots of a solo deck and gains nothing.</summary>
    private static IEnumerable<Party?> FindOwnUnits(BattleParameter battle, int playerIndex) => battle switch
    {
        { multiOwnParties: { Length: > 0 } own } => own,
        { sharedProperty.parties: { Count: 1 } solo } => solo[0].Take(Consts.DeckPartyCount),
        _ => battle.sharedProperty?.parties?.GetValueOrDefault(playerIndex) ?? [],
    };

    private static void AddFriendReward(Friend helper)
    {
        var player = Data.Player;
        if (helper.Rewardable && player.HelpedCoinToday < Consts.MaxHelpedDuvereCoin)
        {
            player.AddDuvereCoin(helper.CalcurateGainCoin);
            player.AddDailyHelpedCoin(helper.CalcurateGainCoin);
        }
        helper.helpedAt = ServerTime.Now;
    }

    private void AddPlayerExperience(int experience)
    {
        (exp, Rank) = (experience, Data.Player.Rank);
        Rank.Experience += experience;
        Data.Achievement.RecordUserRank(Rank.PreviousRank, Rank.Value);
    }

    private void AddPartyExperience(int experience, IEnumerable<Party?> units)
    {
        foreach (var unit in units.OfType<Party>())
            AddExperience(unit, experience);
    }

    /// <summary>The battle's unit may be a copy, so the player's own is looked up by id.</summary>
    private void AddExperience(Party unit, int experience)
    {
        if (Data.Parties.Find(unit.Id) is not { } own)
            return;
        own.Experience += experience;
        _parties.Add(own);
    }

    private void GainAsMaster(Chapter chapter, BattleDrops drops, Friend? helper)
    {
        AddProgress(chapter);
        drops.AddEvolutiveItems();
        drops.AddTreasures();
        drops.AddCustomizeItems();
        drops.AddSpecialQuestItem();
        drops.AddSlatePiece();
        if (helper is not null)
            AddFriendReward(helper);
        AddChallengeReward(chapter);
        AddChallengeRepeatReward(chapter);
        AddRunningReward(chapter);
        drops.AddAdventReward(chapter, isMaster: true);
        SetReleasedStory(chapter);
    }

    private void SetReleasedStory(Chapter chapter) => ReleasedStoryId = StoryData.Instance.Stories
        .Find(story => story.Form is { } form && form.IsTargetChapter(chapter) && form.IsReleasePrevious(chapter))?.Id ?? 0;

    private static void GainAsGuest(ChapterForm form, BattleDrops drops)
    {
        drops.AddEvolutiveItems();
        drops.AddCustomizeItems();
        drops.AddSpecialQuestItem();
        // A guest who has not unlocked the chapter rolls with a count of 0, which is not kept.
        drops.AddAdventReward(form.Belonging ?? new Chapter(form.id), isMaster: false);
        if (!Data.Chapters.IsComplete(form))
            return;
        drops.AddTreasures();
        drops.AddSlatePiece();
    }

    /// <summary>Unlocks chapters and pays the one-time bonuses.</summary>
    private void AddProgress(Chapter chapter)
    {
        var form = chapter.Form!;
        AddChapters(form.GainedChapters, current: null);
        for (var stage = form.ParentStage; stage is not null && stage.IsComplete(); stage = stage.ParentStage)
            AddChapters(stage.GainedChapters, form);
        if (chapter.IsCompletePrevious())
            AddFirstClear(chapter);
        foreach (var bonus in StarBonuses.Take(chapter.PreviousStarCount..chapter.StarCount))
            AddComplete(bonus, form);
    }

    private void AddChapters(ChapterForm[] forms, ChapterForm? current)
    {
        foreach (var form in forms.Where(form => !form.IsBelonging))
        {
            var opened = Data.Chapters.Add(form);
            opened.CanGainedAnimation = current?.Quest?.QuestType is QuestType.Normal or QuestType.WorldEvent
                && form.Difficulty == current.Difficulty;
            Add(opened);
        }
    }

    private void AddFirstClear(Chapter chapter)
    {
        var form = chapter.Form!;
        AddComplete(RewardType.FirstCompletedCoin, form);
        AdTrackManager.Instance.TracEventWithParam(AdTrackManager.EventType.Chapter, "chapter", form.id);
        if (chapter.ParentAreaIsCompleted(form))
            AddComplete(RewardType.StageCompletedCoin, form.Area);
        if (!chapter.ParentAreaIsCompleted(null) || !chapter.ParentWorldIsCompleted())
            return;

        ChapterForm[] opened = [.. form.GainedChapters, .. form.ParentStage!.GainedChapters];
        AddShip(ChapterReward.FindChapterReward(RewardType.Ship, form));
        AddSlate(opened);
        AddTreasurePower(opened);
    }

    private void AddComplete(RewardType type, IQuestChild? child)
    {
        if (ChapterReward.GetComplatedCoin(type, child) is not (> 0 and var coin))
            return;
        Data.Player.AddPricedCoin(coin);
        Add(type, null);
    }

    private void AddShip(ChapterReward table)
    {
        if (table.HasShip && !Data.Ships.Contains(table.ShipId))
            Add(RewardType.Ship, Data.Ships.Add(table.ShipId));
    }

    private void AddSlate(ChapterForm[] opened)
    {
        var slates = opened.SelectMany(form => form.ChapterReward.SlatePieces).Select(piece => piece.Slate).OfType<SlateForm>();
        foreach (var slate in slates.Where(slate => !Data.Slates.Contains(slate)))
            Add(RewardType.Slate, Data.Slates.Add(slate));
    }

    private void AddTreasurePower(ChapterForm[] opened)
    {
        var powers = opened.Select(form => (form.ParentStage?.ParentStage?.FindRoot() as World)?.TreasurePower).OfType<TreasurePowerForm>();
        foreach (var power in powers.Where(power => !Data.TreasurePowers.Contains(power)))
            Add(RewardType.TreasurePower, Data.TreasurePowers.Add(power));
    }

    private void AddChallengeReward(Chapter chapter)
    {
        foreach (var reward in FindGainableChallengeRewards(chapter))
            AddPresent(reward.type, reward.rewardId, reward.rewardValue, $"{chapter.Form!.Quest!.RewardReason} 討伐ポイント {reward.point}pt");
    }

    private void AddChallengeRepeatReward(Chapter chapter)
    {
        foreach (var reward in FindGainableChallengeRepeatRewards(chapter))
            AddPresent(reward.type, reward.rewardId, reward.rewardValue, $"{chapter.Form!.Quest!.RewardReason} 討伐ポイント {reward.perPoint}pt毎");
    }

    private void AddRunningReward(Chapter chapter)
    {
        if (chapter.Form!.ParentStage is not RunningArea area)
            return;
        var (stars, best) = FindGainableRunningRewards(chapter);
        foreach (var reward in stars)
            AddPresent(reward.type, reward.rewardId, reward.rewardValue, GetRunningDescription(area, reward.starCount));
        if (best is not null)
            AddPresent(best.type, best.rewardId, best.rewardValue, $"{area.Quest!.RewardReason} Lv.{area.Lv}\n 目標クリアタイム達成");
    }
}
