using System.Globalization;

namespace Orvane;

public enum GameStatus
{
    None = 0,
    TUTORIAL = 1,
    PLAY = 2,
    BAN = 3,
}

/// <summary>The player's profile and currency balances.</summary>
public sealed class User
{
    private const int MaxNameLength = 12;

    private int _normalCoin;
    private int _duvereCoin;
    private int _pricedCoin;
    private int _medal;
    private DateTime _dailyMissionChangedAt;
    private int _dailyMissionDay;
    private DateTime _dailyHelpedChangedAt;
    private int _dailyHelpedCoin;
    private readonly int _followsCount;
    private readonly int _followersCount;

    public User() { }

    /// <summary>Copies the profile from the server and stores its story states in <see cref="StoryData"/>.</summary>
    public User(Users.UserResponse data)
    {
        Id = data.Id;
        Name = data.Name;
        Code = data.Code;
        LeaderPartyId = data.LeaderPartyId;
        ShipId = data.ShipId;
        Stamina = new Stamina(data.Stamina);
        Rank = new Rank(data.Rank);
        _normalCoin = data.NormalCoin;
        _duvereCoin = data.DuvereCoin;
        _pricedCoin = data.PricedCoin;
        _medal = data.Medal;
        _dailyMissionChangedAt = ServerTime.UpToNow(data.DailyMissionChangedAt);
        _dailyMissionDay = data.DailyMissionDay;
        _dailyHelpedChangedAt = ServerTime.UpToNow(data.DailyHelpedChangedAt);
        _dailyHelpedCoin = data.DailyHelpedCoin;
        PresentChecked = data.PresentChecked;
        InformationChecked = data.InformationChecked;
        LoginBonusUpdatedAt = ServerTime.UpToNow(data.LoginBonusUpdatedAt);
        Scenarios = new Dictionary<int, int>(data.Scenarios);
        _followsCount = data.FollowsCount;
        _followersCount = data.FollowersCount;
        GameStatus = data.GameStatus;
        CreatedAt = data.CreatedAt;
        StoryData.Instance.Stories.Set(data.Stories);
    }

    public string Id { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The code that other players search for.</summary>
    public string Code { get; set; } = "";
    public int LeaderPartyId { get; set; }
    public int ShipId { get; set; }
    public Stamina Stamina { get; set; } = new();
    public Rank Rank { get; set; } = new();
    public bool PresentChecked { get; set; }
    public bool InformationChecked { get; set; }
    public DateTime LoginBonusUpdatedAt { get; set; }

    /// <summary>The progress of each tutorial scenario: 0 not started, -1 finished, otherwise the step to resume at.</summary>
    public Dictionary<int, int> Scenarios { get; set; } = [];
    public GameStatus GameStatus { get; set; }
    public DateTime CreatedAt { get; set; }

    public int NormalCoin => _normalCoin;

    /// <summary>The currency earned through helpers and spent on gacha draws.</summary>
    public int DuvereCoin => _duvereCoin;

    /// <summary>Diamonds.</summary>
    public int PricedCoin => _pricedCoin;
    public int Medal => _medal;
    public DateTime DailyMissionChangedAt => _dailyMissionChangedAt;
    public int DailyMissionDay => _dailyMissionDay;
    public DateTime DailyHelpedChangedAt => _dailyHelpedChangedAt;
    public int DailyHelpedCoin => _dailyHelpedCoin;
    public int HelpedCoinToday => _dailyHelpedChangedAt.Date < ServerTime.Now.Date ? 0 : _dailyHelpedCoin;
    public int FollowsCount => _followsCount;
    public int FollowersCount => _followersCount;

    public bool IsTutorialFinished => Scenarios.GetValueOrDefault(Consts.TutorialScenarioId) == ScenarioForm.FinishedId;

    /// <summary>Cuts a name that another player may have made up, and removes line breaks and the like.</summary>
    public static string CleanName(string name) =>
        string.Concat(name.EnumerateRunes().Where(rune => !TextField.IsInvisible(rune)).Take(MaxNameLength));

    // Balances are capped. An amount that doesn't fit is rejected entirely, except by the Clamp methods.
    public bool ReceivableNormalCoin(int count) => Fits(_normalCoin, count);
    public bool ReceivableDuvereCoin(int count) => Fits(_duvereCoin, count);
    public bool ReceivablePricedCoin(int count) => Fits(_pricedCoin, count);
    public bool ReceivableMedal(int count) => Fits(_medal, count);

    public void AddNormalCoin(int count) => Add(ref _normalCoin, count);
    public void AddDuvereCoin(int count) => Add(ref _duvereCoin, count);
    public void AddPricedCoin(int count) => Add(ref _pricedCoin, count);
    public void AddMedal(int count) => Add(ref _medal, count);

    /// <summary>Adds the amount of the diamond pack of this type.</summary>
    public void AddPricedCoin(PricedCoin.Type type) => AddPricedCoin(Extend.Load(type)?.count ?? 0);

    /// <summary>Adds as much as fits under the cap.</summary>
    public void AddNormalCoinClamp(int count) => AddClamp(ref _normalCoin, count);

    /// <inheritdoc cref="AddNormalCoinClamp"/>
    public void AddMedalClamp(int count) => AddClamp(ref _medal, count);

    // Spending more than the balance does nothing.
    public void SpendNormalCoin(int count) => Spend(ref _normalCoin, count);
    public void SpendDuvereCoin(int count) => Spend(ref _duvereCoin, count);
    public void SpendPricedCoin(int count) => Spend(ref _pricedCoin, count);
    public void SpendMedal(int count) => Spend(ref _medal, count);

    /// <summary>Whether 24 hours have passed since the current day of daily missions began.</summary>
    public bool IsSpendDailyMission() => ServerTime.Since(_dailyMissionChangedAt) >= TimeSpan.FromDays(1);

    public void IncrementDailyMission()
    {
        _dailyMissionChangedAt = ServerTime.Now;
        _dailyMissionDay++;
        SetLocalPush(24 * 60 * 60);
    }

    /// <summary>Adds to today's total of helper coins.</summary>
    public void AddDailyHelpedCoin(int coin)
    {
        _dailyHelpedCoin = HelpedCoinToday + coin;
        _dailyHelpedChangedAt = ServerTime.Now;
    }

    public bool ReceivableHelpedCoin() => IsNewDaySince(GameData.Instance.LastHelpedCoinUpdatedAt);

    public bool ReceivableLoginBounes() => IsNewDaySince(LoginBonusUpdatedAt);

    /// <summary>Schedules the notification about new daily missions.</summary>
    public void SetLocalPush(int seconds)
    {
        CancelLocalPush();
        PushNotification.Instance.Set(LocalNotificationType.DailyMission, GameText.Instance.dailyMission, seconds);
    }

    public void CancelLocalPush() => PushNotification.Instance.Cancel(LocalNotificationType.DailyMission);

    /// <summary>The unfinished tutorial scenario with the highest priority, or null.</summary>
    public ScenarioForm? FindScenario()
    {
        if (GameData.Instance.BanStatus != BanStatus.None)
            return null;
        return Scenarios.Where(scenario => scenario.Value != ScenarioForm.FinishedId)
            .Select(scenario => Asset.Load<ScenarioForm>(scenario.Key)).OfType<ScenarioForm>()
            .Where(scenario => scenario.InDuration(ServerTime.Now))
            .MaxBy(scenario => scenario.Priority);
    }

    public int FindScenarioActionId(ScenarioForm scenario) =>
        Scenarios.GetValueOrDefault(scenario.id) is not 0 and var progress ? progress : scenario.FirstScenarioId;

    public bool CanFollows() => _followsCount < Rank.MaxFollowings();
    public bool CanFollower() => _followersCount < Rank.MaxFollowers();

    /// <summary>A random default name, numbered 00 to 98.</summary>
    public static string GenerateName() => string.Format(CultureInfo.InvariantCulture, "ロコモナちゃん{0:D2}", Game.Current.Random.Next(99));

    private bool IsNewDaySince(DateTime date) => GameStatus == GameStatus.PLAY && ServerTime.Now.Date > date.Date;

    private static bool Fits(int held, int count) => (long)held + count <= Consts.MaxValue;

    private static void Add(ref int held, int count)
    {
        if (Fits(held, count))
            held += count;
    }

    private static void AddClamp(ref int held, int count) =>
        held = (int)Math.Clamp((long)held + count, held, Math.Max(held, Consts.MaxValue));

    private static void Spend(ref int held, int count)
    {
        if (held >= count)
            held -= count;
    }
}
