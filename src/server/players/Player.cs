namespace Orvane.Server;

/// <summary>All stored data of one player. Its methods keep amounts between zero and their caps.</summary>
public sealed class Player
{
    private const int MaxItems = 999;
    private const int MaxExpiredPresents = 200;
    private const int MaxEarlierWindows = 5;

    /// <summary>The game is younger than this, so a clock that shows an earlier date is wrong.</summary>
    private static readonly long EarliestTime = new DateTimeOffset(2026, 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    public Profile User { get; set; } = new();
    public List<Unit> Parties { get; set; } = [];
    public List<Deck> Decks { get; set; } = [];
    public List<Ship> Ships { get; set; } = [];
    public List<Item> Items { get; set; } = [];
    public List<Material> EvolutiveItems { get; set; } = [];
    public List<Material> CustomizeItems { get; set; } = [];
    public List<Chapter> Chapters { get; set; } = [];
    public List<Slate> Slates { get; set; } = [];
    public List<TreasurePower> TreasurePowers { get; set; } = [];
    public List<Present> Presents { get; set; } = [];

    /// <summary>
    /// The latest expired presents, which come back if the date was wrong. They are deleted by their number, because a wrong date makes
    /// all of them look old.
    /// </summary>
    public List<Present> ExpiredPresents { get; set; } = [];
    public List<Mission> Missions { get; set; } = [];

    /// <summary>Progress in time-limited missions, by mission id.</summary>
    public Dictionary<int, LimitedProgress> LimitedMissions { get; set; } = [];

    /// <summary>Mission counters by group. The daily ones are keyed by day first.</summary>
    public Dictionary<int, int> Achievements { get; set; } = [];
    public Dictionary<int, Dictionary<int, int>> DailyAchievements { get; set; } = [];

    /// <summary>How often each gacha was drawn.</summary>
    public Dictionary<int, int> Draws { get; set; } = [];
    public LastDraw? LastDraw { get; set; }

    /// <summary>Login bonus stamps, by sheet id.</summary>
    public Dictionary<int, Stamps> LoginSheets { get; set; } = [];

    /// <summary>The presents that the client has yet to ask for; see <see cref="AddUnclaimedPresent"/>.</summary>
    public HashSet<string> UnclaimedPresentIds { get; set; } = [];

    /// <summary>Progress in kill-count events, by event id.</summary>
    public Dictionary<int, Kills> KillCounts { get; set; } = [];

    /// <summary>The linked account of a platform's games service, or null.</summary>
    public string? PlatformUserId { get; set; }

    public List<string> GiftCodes { get; set; } = [];

    /// <summary>The players whose first mutual follow has counted as an invitation.</summary>
    public List<string> InvitedIds { get; set; } = [];

    /// <summary>How many of the latest invitations still wait for their gift.</summary>
    public int UnpaidInvitations { get; set; }

    /// <summary>How often other players borrowed this player's cat, and the coins not yet collected for it.</summary>
    public int HelpedCount { get; set; }
    public int HelpedCoin { get; set; }
    public long HelpedCoinAt { get; set; }

    /// <summary>The chapter of the battle in progress, or 0.</summary>
    public int FightingChapter { get; set; }

    /// <summary>When that battle started.</summary>
    public long FightingSince { get; set; }

    /// <summary>Whether the player joined that battle in another player's room, without paying for it.</summary>
    public bool IsFightingAsGuest { get; set; }

    /// <summary>The client's copy of the player is stale. Responses say so until the client synchronises.</summary>
    public bool IsOutOfStep { get; set; }

    public HashSet<int> PaidStories { get; set; } = [];
    public long LastLoginAt { get; set; }

    /// <summary>When the player finished the tutorial, or 0 if that was not recorded.</summary>
    public long LessonEndedAt { get; set; }

    /// <summary>When the player last opened unread news.</summary>
    public long NewsCheckedAt { get; set; }

    /// <summary>The server's time at the player's last batch.</summary>
    public long LastBatchAt { get; set; }

    /// <summary>The latest time of any batch. The last one is earlier if the clock was set back.</summary>
    public long LatestBatchAt { get; set; }

    /// <summary>When each helper was last used, by the helper's player id.</summary>
    public Dictionary<string, long> HelpedAt { get; set; } = [];

    /// <summary>Notes the time of a batch. If the clock was set back, the action points stay as they were at the last batch.</summary>
    internal void SetTime(long now)
    {
        // Earlier versions did not store the latest time, but that of the bonus never went back.
        LatestBatchAt = Math.Max(Math.Max(LatestBatchAt, User.LoginBonusUpdatedAt), EarliestTime);
        KeepPresents(now);

        var setBackBy = Math.Max(LastBatchAt, User.StaminaUpdatedAt) - now;
        (LastBatchAt, LatestBatchAt) = (now, Math.Max(LatestBatchAt, now));
        if (setBackBy <= 0)
            return;
        User.StaminaUpdatedAt -= setBackBy;
        IsOutOfStep |= setBackBy >= Profile.SecondsPerStamina;
    }

    /// <summary>
    /// Keeps presents, and a newcomer's offers, from ending because the clock was wrong, even if it shows several wrong dates in a row.
    /// </summary>
    private void KeepPresents(long now)
    {
        if (LastBatchAt >= LatestBatchAt)
            return;
        // The clock was behind, perhaps by years. If it is right again, or jumps to another wrong date, no time has passed for them.
        var jump = now - LastBatchAt;
        if (now >= LatestBatchAt || jump > Present.LifetimeSeconds)
        {
            Presents.FindAll(present => present.CreatedAt <= LastBatchAt && !present.IsExpired(LastBatchAt))
                .ForEach(present => present.CreatedAt += jump);
            if (LessonEndedAt > 0 && LessonEndedAt < EarliestTime)
                LessonEndedAt = Math.Min(LessonEndedAt + jump, now);
        }
        else if (jump < 0)
        {
            // Further back, presents would lie in the future, and the next jump would not move them.
            Presents.ForEach(present => present.CreatedAt = Math.Min(present.CreatedAt, now));
        }
    }

    /// <summary>Changes every stored time that would matter if it were in the future.</summary>
    internal void ChangeTimes(Func<long, long> change)
    {
        User.LoginBonusUpdatedAt = change(User.LoginBonusUpdatedAt);
        User.DailyMissionChangedAt = change(User.DailyMissionChangedAt);
        User.DailyHelpedChangedAt = change(User.DailyHelpedChangedAt);
        (HelpedCoinAt, NewsCheckedAt) = (change(HelpedCoinAt), change(NewsCheckedAt));
        HelpedAt = HelpedAt.ToDictionary(helped => helped.Key, helped => change(helped.Value));
        Parties.ForEach(unit => unit.GotAt = change(unit.GotAt));
        Missions.ForEach(mission => (mission.CreatedAt, mission.ReceivedAt) = (change(mission.CreatedAt), change(mission.ReceivedAt)));
        foreach (var stamps in LoginSheets.Values.SelectMany(latest => latest.Earlier.Prepend(latest)))
            stamps.At = change(stamps.At);
        foreach (var kills in KillCounts.Values.SelectMany(latest => latest.Earlier.Prepend(latest)))
            kills.TweetedAt = change(kills.TweetedAt);

        // If today is older than the game, it is today that is wrong. These wait until the clock is right.
        if (LastBatchAt < EarliestTime)
            return;
        (User.CreatedAt, LessonEndedAt) = (change(User.CreatedAt), change(LessonEndedAt));
        Presents.ForEach(present => present.CreatedAt = Math.Min(present.CreatedAt, LastBatchAt));
    }

    /// <summary>
    /// The progress in an event's window that began at the given time. That of other windows is kept for a while, because the clock may
    /// be wrong, and may be set several times until it is right. In another time zone the window goes on.
    /// </summary>
    internal static T ProgressIn<T>(long beganAt, int eventId, Dictionary<int, T> events)
        where T : WindowProgress<T>, new()
    {
        var latest = events.GetValueOrDefault(eventId);
        if (latest?.BeganAt == beganAt)
            return latest;
        List<T> others = latest is null ? [] : [latest, .. latest.Earlier];
        latest?.Earlier = [];
        var progress = others.Find(other => other.BeganAt == beganAt)
            ?? others.Find(other => Period.IsSame(other.BeganAt, beganAt)) ?? new T { BeganAt = beganAt };
        progress.Earlier = [.. others.Where(other => other != progress).Take(MaxEarlierWindows)];
        return events[eventId] = progress;
    }

    public void FinishTutorial()
    {
        User.Scenarios[Profile.Tutorial] = Profile.Finished;
        User.GameStatus = GameStatus.Play;
    }

    public Unit OwnedUnit(int id) =>
        Parties.Find(unit => unit.PartyId == id && unit.HasParty) ?? throw new Refusal(Refusal.NotOwned);

    public Ship OwnedShip(int id) => Ships.Find(ship => ship.ShipId == id) ?? throw new Refusal(Refusal.NotOwned);

    /// <summary>Adds a cat. A duplicate raises the existing cat's level cap instead.</summary>
    public Unit AddUnit(int id, DateTimeOffset now)
    {
        var unit = Parties.Find(unit => unit.PartyId == id);
        if (unit is { HasParty: true })
        {
            unit.PartyLog++;
            unit.GradeUpCount = Math.Min(unit.GradeUpCount + 1, Unit.MaxGradeUps);
        }
        else
        {
            // A cat obtained again after being sold starts over, but keeps its place in the catalogue.
            var (before, evolution) = (unit?.PartyLog ?? 0, unit?.HighestEvolvedCount ?? 0);
            Parties.RemoveAll(unit => unit.PartyId == id);
            Parties.Add(unit = new Unit { PartyId = id, PartyLog = before + 1, HighestEvolvedCount = evolution });
        }
        unit.GotAt = now.ToUnixTimeSeconds();
        return unit;
    }

    public void AddShip(int id)
    {
        if (!Ships.Exists(ship => ship.ShipId == id))
            Ships.Add(new Ship { ShipId = id });
    }

    public Slate AddSlate(int id)
    {
        var slate = Slates.Find(slate => slate.SlateId == id);
        if (slate is null)
            Slates.Add(slate = new Slate { SlateId = id });
        return slate;
    }

    public TreasurePower AddTreasurePower(int id)
    {
        var power = TreasurePowers.Find(power => power.TreasurePowerId == id);
        if (power is null)
            TreasurePowers.Add(power = new TreasurePower { TreasurePowerId = id });
        return power;
    }

    public Chapter? FindChapter(int id) => Chapters.Find(chapter => chapter.ChapterId == id);

    public bool HasCleared(int chapterId) => FindChapter(chapterId) is { CompleteCount: > 0 };

    public Chapter AddChapter(int id) => FindChapter(id) ?? Added(Chapters, new Chapter { ChapterId = id });

    /// <summary>Adds a present to the present box.</summary>
    public Present AddPresent(ResourceType type, int id, int amount, string description, DateTimeOffset now)
    {
        var present = new Present
        {
            PresentId = Guid.NewGuid().ToString("N"),
            FormTypeId = type,
            FormId = id,
            Amount = amount,
            Description = description,
            CreatedAt = now.ToUnixTimeSeconds(),
        };
        Presents.Add(present);
        User.PresentChecked = false;
        return present;
    }

    /// <summary>
    /// Adds a reward that the client follows up with a request to add it. That request only fetches this present, so the client cannot
    /// choose its reward, and loses nothing if it exits first.
    /// </summary>
    internal Present AddUnclaimedPresent(ResourceType type, int id, int amount, string description, DateTimeOffset now)
    {
        var present = AddPresent(type, id, amount, description, now);
        UnclaimedPresentIds.Add(present.PresentId);
        return present;
    }

    /// <summary>Separates the presents that have expired from the others.</summary>
    internal void SortOutPresents(long now)
    {
        var all = ExpiredPresents.Concat(Presents).ToLookup(present => present.IsExpired(now));
        (Presents, ExpiredPresents) = ([.. all[false]], [.. all[true].TakeLast(MaxExpiredPresents)]);
        UnclaimedPresentIds.IntersectWith(Presents.Select(present => present.PresentId));
    }

    internal void RemovePresent(Present present)
    {
        Presents.Remove(present);
        UnclaimedPresentIds.Remove(present.PresentId);
    }

    /// <summary>Adds a resource directly to the player's inventory.</summary>
    public void Receive(ResourceType type, int id, int amount, DateTimeOffset now)
    {
        switch (type)
        {
            case ResourceType.LimitOver or ResourceType.SpecialQuestItem or ResourceType.GachaTicket or ResourceType.ApHealItem:
                AddItem((ItemType)type, id, amount);
                break;
            case ResourceType.EvolutiveItem:
                Add(EvolutiveItems, id, amount);
                break;
            case ResourceType.CustomizeItem:
                Add(CustomizeItems, id, amount);
                break;
            case ResourceType.NormalCoin:
                AddNormalCoin(amount);
                break;
            case ResourceType.PricedCoin:
                AddPricedCoin(amount);
                break;
            case ResourceType.DuvereCoin:
                AddDuvereCoin(amount);
                break;
            case ResourceType.Medal:
                AddMedal(amount);
                break;
            case ResourceType.Party:
                for (var i = 0; i < amount; i++)
                    AddUnit(id, now);
                break;
            case ResourceType.Ship:
                AddShip(id);
                break;
            default:
                throw new Refusal(Refusal.NotAllowed);
        }
    }

    public bool HasFull(ItemType type, int id) => Items.Exists(item => item.ItemType == type && item.ItemId == id && item.Cnt >= MaxItems);

    public void AddItem(ItemType type, int id, int count) => Raise(StackOf(type, id), count);

    public void TakeItem(ItemType type, int id, int count) => Lower(Items, StackOf(type, id), count);

    public static void Add(List<Material> materials, int id, int count) => Raise(StackOf(materials, id), count);

    public static void Take(List<Material> materials, int id, int count) => Lower(materials, StackOf(materials, id), count);

    public void AddNormalCoin(int count) => User.NormalCoin = Raised(User.NormalCoin, count, Profile.MaxCoins);
    public void AddMedal(int count) => User.Medal = Raised(User.Medal, count, Profile.MaxCoins);

    // The client drops a gain of these two that does not fit under the cap, instead of filling up.
    public void AddDuvereCoin(int count) => User.DuvereCoin = RaisedIfItFits(User.DuvereCoin, count, Profile.MaxCoins);
    public void AddPricedCoin(int count) => User.PricedCoin = RaisedIfItFits(User.PricedCoin, count, Profile.MaxCoins);

    public void PayNormalCoin(int count) => User.NormalCoin = Lowered(User.NormalCoin, count);
    public void PayDuvereCoin(int count) => User.DuvereCoin = Lowered(User.DuvereCoin, count);
    public void PayPricedCoin(int count) => User.PricedCoin = Lowered(User.PricedCoin, count);
    public void PayMedal(int count) => User.Medal = Lowered(User.Medal, count);

    private Item StackOf(ItemType type, int id) =>
        Items.Find(item => item.ItemType == type && item.ItemId == id) ?? Added(Items, new Item { ItemType = type, ItemId = id });

    private static Material StackOf(List<Material> materials, int id) =>
        materials.Find(material => material.ItemId == id) ?? Added(materials, new Material { ItemId = id });

    private static T Added<T>(List<T> list, T entry)
    {
        list.Add(entry);
        return entry;
    }

    private static void Raise(Material stack, int count) => stack.Cnt = Raised(stack.Cnt, count, MaxItems);

    private static void Lower<T>(List<T> stacks, T stack, int count)
        where T : Material
    {
        stack.Cnt = Lowered(stack.Cnt, count);
        if (stack.Cnt == 0)
            stacks.Remove(stack);
    }

    /// <summary>Adds to an amount up to a cap, without overflow. Refuses a negative increment.</summary>
    internal static int Raised(int held, int by, int max) =>
        by < 0 ? throw new Refusal(Refusal.NotAllowed) : (int)Math.Min((long)held + by, Math.Max(max, held));

    private static int RaisedIfItFits(int held, int by, int max) =>
        Raised(held, by, int.MaxValue) is var raised && raised <= max ? raised : held;

    private static int Lowered(int held, int by) =>
        by < 0 ? throw new Refusal(Refusal.NotAllowed) : by > held ? throw new Refusal(Refusal.TooFew) : held - by;
}
