using Orvane.Assets;
using Orvane.Stages;

namespace Orvane;

/// <summary>
/// What the result screens show of a won battle, saved until the player has seen all of it. The rewards are already granted, so showing
/// it again grants nothing.
/// </summary>
public sealed class ResultData() : SingleData<ResultData>("resultData")
{
    private readonly StageContainer _area = new();

    /// <summary>Whether the win has been sent and the reply has not arrived. The server may or may not have booked it.</summary>
    public bool IsPending { get; set; }

    /// <summary>Whether the player was a guest in a room, perhaps in a world that this player has not reached.</summary>
    public bool IsGuest { get; set; }

    public Rank Rank { get; set; } = null!;
    public Chapter? Chapter { get; set; }
    public Ship? Ship { get; set; }
    public Friend? Friend { get; set; }
    public Party[] Parties { get; set; } = [];

    /// <summary>The diamond bonuses that this battle has earned.</summary>
    public RewardType[] Bonuses { get; set; } = [];
    public int NormalCoin { get; set; }
    public int DuvereCoin { get; set; }
    public Treasure[] Treasures { get; set; } = [];
    public Ship[] Ships { get; set; } = [];
    public EvolutiveItem[] EvolutiveItems { get; set; } = [];
    public CustomizeItem[] CustomizeItems { get; set; } = [];
    public UserItem[] SpecialQuestItems { get; set; } = [];
    public SlatePiece[] SlatePieces { get; set; } = [];

    /// <summary>The chapters that were unlocked.</summary>
    public Chapter[] Chapters { get; set; } = [];
    public KillCountEventReward[] KillCountEventRewards { get; set; } = [];
    public ChallengeReward[] ChallengeRewards { get; set; } = [];
    public ChallengeRepeatReward[] ChallengeRepeatRewards { get; set; } = [];
    public RunningArea.RunningReward[] RunningRewards { get; set; } = [];
    public RunningArea.RunningBestTimeReward? RunningBestTimeReward { get; set; }
    public Party[] AdventReward { get; set; } = [];

    /// <summary>0 if the battle released no story.</summary>
    public int ReleasedStoryId { get; set; }

    /// <summary>The area that was open on a normal quest's map.</summary>
    public Area? Area
    {
        get => _area.Form as Area;
        set => _area.Set(value);
    }

    /// <summary>
    /// Replaces all contents with those of a battle that has just been won. The kill-count rewards come later, from the server.
    /// </summary>
    public void Set(BattleParameter parameter, BattleReward reward)
    {
        var chapter = Chapter = parameter.Chapter!;
        Area = (parameter.questParameter as NormalQuestParameter)?.Area;
        Ship = parameter.sharedProperty?.ship;
        Friend = parameter.Friend;
        IsGuest = !parameter.IsMasterClient;
        KillCountEventRewards = [];

        (ChallengeRewards, ChallengeRepeatRewards, RunningRewards, RunningBestTimeReward) = ([], [], [], null);
        // Guests are not paid these, so they are not shown them either.
        if (reward.isMaster)
        {
            ChallengeRewards = BattleReward.FindGainableChallengeRewards(chapter);
            ChallengeRepeatRewards = BattleReward.FindGainableChallengeRepeatRewards(chapter);
            SetRunningReward(chapter);
        }
        SetBattleReward(reward);
    }

    /// <summary>One entry if the battle has earned this diamond bonus, otherwise none.</summary>
    public RewardType[] GetBonusObjects(RewardType type) => Array.FindAll(Bonuses, bonus => bonus == type);

    /// <summary>Whether the result can be shown: its chapter exists. Its quest may have ended meanwhile.</summary>
    public bool IsValid() => Chapter?.Form?.Quest is not null;

    /// <summary>The parameter for showing the saved result again, as that of a solo battle.</summary>
    public BattleParameter GetParameter()
    {
        var quest = QuestParameterFactory.Create(Chapter!.Type!.Value)!;
        quest.Chapter = Chapter;
        if (Area is { } area)
            quest.Area = area;
        (quest as NormalQuestParameter)?.Difficulty = Chapter.Form!.Difficulty;
        return new BattleParameter { questParameter = quest, Friend = Friend, IsMasterClient = !IsGuest };
    }

    public void AddEvolutiveItemsToRequest() => AddToRequest<EvolutiveItemForm>(EvolutiveItems, Asset.DependencyMode.None);
    public void AddCustomizeItemsToRequest() => AddToRequest<CustomizeItemForm>(CustomizeItems, Asset.DependencyMode.None);
    public void AddShipsToRequest() => AddToRequest<ShipForm>(Ships, Asset.DependencyMode.All);
    public void AddTresureToRequest() => AddToRequest<TreasureForm>(Treasures, Asset.DependencyMode.WithChild);
    public void AddAdventPresentToRequest() => AddToRequest<PartyForm>(AdventReward, Asset.DependencyMode.WithChild);
    public void AddPartiesToRequest() => AddToRequest<PartyForm>(Parties, Asset.DependencyMode.All);

    public void AddSlateToRequest(Asset.DependencyMode mode) =>
        Form.AddToRequest<SlateForm>(SlatePieces.Select(piece => piece.Form?.Slate?.id ?? 0), mode);

    private static void AddToRequest<T>(IEnumerable<Belongings.IFormAccessible> entries, Asset.DependencyMode mode)
        where T : Form => Form.AddToRequest<T>(entries.Select(entry => entry.Id), mode);

    private void SetRunningReward(Chapter chapter) =>
        (RunningRewards, RunningBestTimeReward) = BattleReward.FindGainableRunningRewards(chapter);

    private void SetBattleReward(BattleReward reward)
    {
        (Rank, NormalCoin, DuvereCoin, ReleasedStoryId) = (reward.Rank, reward.NormalCoin, reward.DuvereCoin, reward.ReleasedStoryId);
        Parties = [.. reward.Parties];
        Chapters = [.. reward.Chapters];
        Bonuses = [.. reward.Items.Keys.Where(ChapterReward.IsCoin)];
        Treasures = reward.GetObjects<Treasure>(RewardType.Treasure);
        Ships = reward.GetObjects<Ship>(RewardType.Ship);
        EvolutiveItems = reward.GetObjects<EvolutiveItem>(RewardType.EvolutiveItem);
        CustomizeItems = reward.GetObjects<CustomizeItem>(RewardType.CustomizeItem);
        SpecialQuestItems = reward.GetObjects<UserItem>(RewardType.SpecialQuestItem);
        SlatePieces = reward.GetObjects<SlatePiece>(RewardType.SlatePiece);
        AdventReward = reward.GetObjects<Party>(RewardType.Party);
    }
}
