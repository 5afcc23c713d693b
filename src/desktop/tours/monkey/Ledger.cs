using Orvane.Battles;
using Orvane.Commons;

namespace Orvane.Desktop;

/// <summary>
/// Checks that nothing is lost or doubled, without relying on the client's data: a synchronisation would make the client agree with a
/// wrong server. It compares what the server books with what the monkey did, and each change of the player's record with its cause.
/// </summary>
internal sealed class Ledger(TourPlayer player, Tally tally)
{
    private const string Draw = "/gachas/execute.mpac";
    private const string Receive = "/presents/receive.mpac";
    private const string Result = "/battles/result.mpac";
    private const string Start = "/battles/start.mpac";
    private const string Continue = "/battles/continue.mpac";
    private const string Recovery = "/users/full_recovery.mpac";
    private const string Exchange = "/medal_exchange_gifts/update.mpac";
    private const string LimitOver = "/parties/limit_over.mpac";
    private const string MissionReward = "/missions/receive.mpac";
    private const string LimitedMissionReward = "/limited_missions/receive.mpac";

    /// <summary>The requests that spend or grant something.</summary>
    public static readonly string[] Bookings =
    [
        Draw, Receive, Start, Result, Continue, Recovery, Exchange, LimitOver, MissionReward, LimitedMissionReward,
        "/parties/power_up.mpac", "/parties/evolve.mpac", "/parties/sell.mpac", "/ships/power_up.mpac", "/users/item_recovery.mpac",
    ];

    /// <summary>The bookings that a press or a win has justified, and that have not been made since.</summary>
    private readonly List<string> _justified = [];
    private readonly HashSet<(string Player, DateTime Day, string Description)> _loginPresents = [];
    private Server.Player? _record;
    private Battle? _wonBattle;

    /// <summary>A booking whose battle, result or draw the player has neither seen nor been offered yet, and when it was made.</summary>
    private (string Path, DateTime Date)? _owed;
    private int _checkedRequests = player.Requests.Count;

    /// <summary>Call for every input except a retry, which must not book anything a second time.</summary>
    /// <param name="control">The name of the pressed button, if any.</param>
    public void NotePress(string? control = null)
    {
        _justified.AddRange([.. Bookings.Except([Result, LimitOver, MissionReward, LimitedMissionReward, .. _justified])]);
        // The screens do not wait for these, so several can be under way.
        if (control == "UseBtn")
            _justified.Add(LimitOver);
        else if (control == "ReceiveBtn")
            _justified.AddRange([MissionReward, LimitedMissionReward]);
    }

    /// <summary>Accepts the server's record as it is, after the tour has changed it.</summary>
    public void Rebase() => _record = player.Tour.Server.Players.FirstOrDefault(other => other.User.Id == GameData.Instance.Player.Id);

    /// <summary>Call once per frame. Returns whether the server has booked something since the last call.</summary>
    public bool Check()
    {
        if (Battle.HasInstance && Battle.Instance is { IsGameOver: true, IsSuccess: true } battle && battle != _wonBattle)
        {
            _wonBattle = battle;
            _justified.Remove(Result);
            _justified.Add(Result);
        }
        CheckDelivery();
        if (_checkedRequests == player.Requests.Count)
            return false;
        var requests = player.Requests[_checkedRequests..];
        _checkedRequests = player.Requests.Count;
        foreach (var (path, outcome) in requests.Where(request => request.Outcome != "ok").TakeLast(1))
            tally.Refusals.Add($"{path} {outcome}");

        List<string> paths = [.. requests.Where(request => request.Outcome == "ok").Select(request => request.Path)];
        string[] booked = [.. paths.Intersect(Bookings)];
        foreach (var path in booked)
        {
            Require(_justified.Remove(path), $"The server booked {path} again, without another press or win.");
            tally.Bookings.Add(Netplay.Client.Room?.Players.Count is > 1 and var count ? $"{path} in a room of {count}" : path);
        }

        var before = _record;
        Rebase();
        if (before is not null && before.User.Id == _record?.User.Id)
            CheckChange(before, _record, paths);
        if (booked.LastOrDefault() is Draw or Start or Continue or Result && _record is { IsFightingAsGuest: false } && !IsInRoomOrTutorial)
            _owed = (booked[^1], player.Tour.Date);
        return booked.Length > 0;
    }

    private static bool IsInRoomOrTutorial => Netplay.Client is { IsInRoom: true, IsOffline: false } || ScenarioPlayer.HasInstance;

    private void CheckDelivery()
    {
        if (_owed is not var (path, date))
            return;
        var isOffered = Move.FrontName.Contains(path is Start or Continue ? "再開する" : "再表示する", StringComparison.Ordinal);
        var isShown = path switch
        {
            Draw => Move.Front is GachaAnimationSceneController,
            Result => Move.Front is ResultTopController,
            _ => Battle.HasInstance && Battle.Instance is { IsPlay: true, IsGameOver: false },
        };
        // The event of a battle may have ended while the player was away.
        if (isOffered || isShown || path != Draw && player.Tour.Date > date.AddHours(1))
            _owed = null;
        else
            Require(Move.Front is not HomeController, $"The server booked {path}, but the player is at home without having got it.");
    }

    private void CheckChange(Server.Player before, Server.Player after, List<string> paths)
    {
        var received = PresentsOnlyIn(before, after);
        if (!paths.Contains(Receive))
        {
            var oldest = new DateTimeOffset(player.Tour.Date).ToUnixTimeSeconds() - Server.Present.LifetimeSeconds;
            Require(received.TrueForAll(present => present.CreatedAt < oldest), "A present has left the box without being received.");
            received.Clear();
        }

        var added = PresentsOnlyIn(after, before);
        var missionPresents = added.Count(present => present.Description.StartsWith("ミッション", StringComparison.Ordinal));
        Expect("mission presents", missionPresents, Sent(MissionReward) + Sent(LimitedMissionReward));
        Expect("exchanged presents", added.Count(present => present.Description == GameText.Instance.presentMedalExchange), Sent(Exchange));
        foreach (var present in added.Where(present => present.Description.EndsWith("日目", StringComparison.Ordinal)))
            Require(_loginPresents.Add((after.User.Id, player.Tour.Date.Date, present.Description)), "A login bonus was granted twice.");

        int[] draws =
            [.. after.Draws.SelectMany(gacha => Enumerable.Repeat(gacha.Key, gacha.Value - before.Draws.GetValueOrDefault(gacha.Key)))];
        Expect("draws", draws.Length, Sent(Draw));
        Expect("cats", Gain(record => record.Parties.Sum(cat => cat.PartyLog)),
            Sent(Draw) * (after.LastDraw?.Cats.Length ?? 0) + Received(Server.ResourceType.Party));

        var clears = Gain(record => record.Chapters.Sum(chapter => chapter.CompleteCount));
        Expect("clears", clears, before.IsFightingAsGuest ? 0 : Sent(Result));

        // First clears and new stars pay diamonds too; the battle tests check how many.
        var bonus = Gain(record => record.User.PricedCoin) - Received(Server.ResourceType.PricedCoin) + draws.Sum(DiamondPriceOf)
            + (Sent(Recovery) + Sent(Continue)) * Consts.RequiredPricedCoinToContinue;
        if (bonus < 0 || Gain(record => record.Chapters.Sum(chapter => chapter.StarCount + Math.Sign(chapter.CompleteCount))) == 0)
            Expect("unexplained diamonds", bonus, 0);
        if (paths.Intersect(Bookings).All(path => path == Receive) && !paths.Contains("/parties/change_coin.mpac"))
            Expect("coins", Gain(record => record.User.NormalCoin), Received(Server.ResourceType.NormalCoin));

        int Sent(string path) => paths.Count(other => other == path);
        int Gain(Func<Server.Player, int> amount) => amount(after) - amount(before);
        int Received(Server.ResourceType type) => received.Where(present => present.FormTypeId == type).Sum(present => present.Amount);

        void Expect(string what, int actual, int expected) =>
            Require(actual == expected, $"The player has gained {actual} {what} instead of {expected} from {string.Join(", ", paths)}.");
    }

    private static List<Server.Present> PresentsOnlyIn(Server.Player one, Server.Player other) =>
        [.. one.Presents.ExceptBy(other.Presents.Select(present => present.PresentId), present => present.PresentId)];

    private static int DiamondPriceOf(int gacha) =>
        Asset.Load<GachaForm>(gacha) is { gachaType: GachaType.PricedCoin } form ? form.Cost : 0;

    private static void Require(bool condition, string failure)
    {
        if (!condition)
            throw new TourException(failure);
    }
}
