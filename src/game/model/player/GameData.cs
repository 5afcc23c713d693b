using Orvane.Belongings;

namespace Orvane;

public enum BanStatus
{
    None = 0,
    Full = 99,
}

/// <summary>The page of a three-page panel.</summary>
public enum PanelStatus
{
    Page1 = 0,
    Page2 = 1,
    Page3 = 2,
}

public enum AgeVerification
{
    UnVerified = 0,
    Under16 = 1,
    Between16And19 = 2,
    Over20 = 3,
}

/// <summary>
/// Everything that the player owns and has done, saved as one record. It only holds the collections; the rules are in their own
/// classes.
/// </summary>
public sealed partial class GameData : SaveData
{
    private const string SaveKey = "gameData";
    private const int MaxPartyStockCount = 999;

    private static readonly Local<GameData> LocalInstance = new(() => Load<GameData>(SaveKey) ?? new GameData());

    private BanStatus _banStatus;
    private User _player = new();
    private readonly PartyBelongings _parties = new();
    private readonly PartyLog _partyLog = new();
    private readonly EvolutiveItemBelongings _evolutiveItems = new();
    private readonly CustomizeItemBelongings _customizeItems = new();
    private readonly ChapterBelongings _chapters = new();
    private readonly TreasurePowerBelongings _treasurePowers = new();
    private readonly SlateBelongings _slates = new();
    private readonly QuestBelongings _quests = new();

    /// <summary>The last day that was counted as a login.</summary>
    public DateTime LastTotalLoginUpdatedAt;

    [NotSaved]
    private BattleReward? _battleReward;

    /// <summary>The displayed limit on the number of units.</summary>
    public int maxPartyStockCount;
    private readonly ShipBelongings _ships = new();
    private bool _isCreated;
    private readonly PresentList _presents = new();
    public SortConfig UserSortConfig = new();
    public RecommendationConfig UserRecommendationConfig = new();
    private GameOption _userGameOption = new();
    private Achievement _achievement = new();
    private AgeVerification _ageVerification;
    private readonly Followings _followings = new();
    private readonly Followers _followers = new();
    private readonly HelperFriends _helpers = new();
    private readonly GachaBelongings _gachas = new();
    private readonly MedalGifts _medalGifts = new();
    public TimeCampaign[] timeCampaigns = [];
    public AdventSchedule[] adventSchedules = [];

    /// <summary>When the coins that the player's unit earned as a helper were last collected.</summary>
    public DateTime LastHelpedCoinUpdatedAt;
    private QuestType _lastWorldType;

    /// <summary>The world that was opened last.</summary>
    public int lastWorld;
    private bool _firstViewEnable = true;

    private GameData()
        : base(SaveKey)
    {
    }

    public static GameData Instance => LocalInstance.Value;

    /// <summary>Whether both an account and its game data are saved.</summary>
    public new static bool Exists => AccountData.Instance.Exists() && ((SaveData)Instance).Exists();

    public BanStatus BanStatus
    {
        get => _banStatus;
        set => _banStatus = value;
    }

    public User Player
    {
        get => _player;
        set => _player = value;
    }

    public PartyBelongings Parties => _parties;
    public PartyLog PartyLog => _partyLog;
    public EvolutiveItemBelongings EvolutiveItems => _evolutiveItems;
    public CustomizeItemBelongings CustomizeItems => _customizeItems;
    public ChapterBelongings Chapters => _chapters;
    public TreasurePowerBelongings TreasurePowers => _treasurePowers;
    public SlateBelongings Slates => _slates;
    public QuestBelongings Quests => _quests;
    public ShipBelongings Ships => _ships;
    public PresentList Presents => _presents;
    public Followings Followings => _followings;
    public Followers Followers => _followers;
    public HelperFriends Helpers => _helpers;
    public GachaBelongings Gachas => _gachas;
    public MedalGifts MedalGifts => _medalGifts;

    /// <summary>The rewards of the battle that has just ended.</summary>
    public BattleReward BattleReward => _battleReward ??= new BattleReward();

    public GameOption UserGameOption
    {
        get => _userGameOption;
        set => _userGameOption = value;
    }

    public Achievement Achievement
    {
        get => _achievement;
        set => _achievement = value;
    }

    public AgeVerification AgeVerification
    {
        get => _ageVerification;
        set => _ageVerification = value;
    }

    public QuestType lastWorldType
    {
        get => _lastWorldType;
        set => _lastWorldType = value;
    }

    /// <summary>Whether screens show an introduction on the first visit. Off after a transfer from another device.</summary>
    public bool FirstViewEnable
    {
        get => _firstViewEnable;
        set => _firstViewEnable = value;
    }

    public void Create()
    {
        if (_isCreated)
            return;
        maxPartyStockCount = MaxPartyStockCount;
        _isCreated = true;
        Save();
    }

    public bool IsDataExist() => _isCreated;

    /// <summary>Replaces the instance with an empty one. The saved game data stays until it is removed or overwritten.</summary>
    public static void Reset()
    {
        Instance._isCreated = false;
        LocalInstance.Value = new GameData();
        ChallengeInfo.ClearPoints();
        MissionData.Instance.Remove();
        StoryData.Instance.Remove();
    }

    /// <summary>The missions are saved with everything else.</summary>
    public override void PreSave() => MissionData.Instance.Save();

    /// <summary>Applies the profile from the server. The ships must already be loaded.</summary>
    public void PrepareUser(Users.FindResponse response)
    {
        var (playerId, shipId) = (_player.Id, _player.ShipId);
        _player = new User(response.User);
        LastTotalLoginUpdatedAt = ServerTime.UpToNow(LastTotalLoginUpdatedAt);
        LastHelpedCoinUpdatedAt = ServerTime.UpToNow(LastHelpedCoinUpdatedAt);
        // The server learns of another ship only at the start of a battle. The data from before may be that of another account.
        if (playerId == _player.Id && _ships.Contains(shipId))
            _player.ShipId = shipId;
        Create();
    }

    /// <summary>Refills AP for diamonds. Does nothing if the player has too few diamonds or AP is at its hard limit.</summary>
    public void HealApWithPricedCoin()
    {
        if (_player.PricedCoin < Consts.RequiredPricedCoinToApHeal || _player.Stamina.IsLimitedValue)
            return;
        _player.SpendPricedCoin(Consts.RequiredPricedCoinToApHeal);
        _player.Stamina.FullRecovery();
        _achievement.RecordApHeal();
        Save();
        Net.Instance.AddRequest(new Users.FullRecoveryRequest());
        Net.Instance.Request(Net.RequestingLevel.Should, LoadingType.Loading);
    }

    /// <summary>Remembers the selected world for the home screen. Triggers a save only for normal quests.</summary>
    public void SetLastWorld(QuestParameter parameter)
    {
        if (parameter is not { quest: { } quest, world: { } world })
            return;
        _lastWorldType = quest.QuestType;
        lastWorld = world.id;
        if (_lastWorldType == QuestType.Normal)
            Save();
    }
}
