namespace Orvane.Desktop;

/// <summary>
/// A way through the screens that the monkey follows for a while. Exploring alone seldom finishes a battle or a purchase, and hardly
/// ever brings several players into one room at the same time.
/// </summary>
/// <param name="Taps">The names of the controls on the way, the last one first. An empty name is a cat's icon.</param>
/// <param name="Detours">Controls beside the way that are sometimes tapped first.</param>
internal sealed record Errand(string[] Taps, string[] Detours)
{
    /// <summary>The seconds that one entry of a schedule lasts.</summary>
    private const double Period = 45;

    private static readonly string[] Onwards = ["YesBtn", "OkBtn", "OkCloseBtn", "NextBtn", "SkipBtn", "HurryBtn", "RestartBtn"];
    private static readonly string[] ToChapter = ["Chapter", "World", "HomeTab"];

    private static readonly Errand Battle = new(
        ["StartBtn", "SingleBtn", "BattleBtn", "ChallengeBtn", .. Onwards, .. ToChapter],
        ["HelpBtn", "Row", "FollowBtn", "QuestChangeBtn", "Advent", "NoBtn", "UseBtn"]);
    private static readonly Errand Events = new(
        ["StartBtn", "BattleBtn", "ChallengeBtn", "Level", .. Onwards, "Chapter", "NextWorldBtn", "QuestChangeBtn", "HomeTab"],
        ["ItemListBtn", "PartListBtn", "RewardListBtn", "World"]);
    private static readonly Errand Host = new(
        ["StartBtn", "CreateBtn", "CreateRoomBtn", "RoomSearchBtn", "MultiBtn", .. Onwards, .. ToChapter],
        ["RecruitBtn", "ThreePlayers", "PrivateBtn", "Password", "FollowBtn"]);
    private static readonly Errand Guest = new(
        ["ReadyBtn", "EnterBtn", "Row", "ResetBtn", .. Onwards, "MultiRoomBtn", "HomeTab"], ["Password", "FollowBtn"]);
    private static readonly Errand Draw = new([.. Onwards, "ConfirmButton", "GachaTab"], ["RetryBtn", "ConfirmMultiButton", "PointTab"]);
    private static readonly Errand Collect = new([.. Onwards, "ReceiveBtn", "MissionBtn", "HomeTab"], ["Normal", "PresentBtn", "Row"]);
    private static readonly Errand Grow = new(
        [.. Onwards, "BuyBtn", "ConfirmEvolveBtn", "EvolveBtn", "PowerUpBtn", "GrowthBtn", "UnitTab"], ["", "LackEvolveBtn"]);
    private static readonly Errand Sell = new([.. Onwards, "ExchangeBtn", "", "SellBtn", "UnitTab"], []);
    private static readonly Errand Exchange = new([.. Onwards, "ExchangeBtn", "MedalBtn", "GachaTab"], ["OtherTab"]);
    private static readonly Errand UseItems = new(
        [.. Onwards, "UseBtn", "", "UseItemBtn", "ItemSelectPopupBtn", "MenuTab"], ["LimitOver", "ApHealItem"]);
    private static readonly Errand Follow = new(
        [.. Onwards, "FindBtn", "Row", "SearchBtn", "FriendSelectBtn", "MenuTab"], ["CodeField", "SearchBtn"]);

    /// <summary>Null stands for exploring.</summary>
    private static readonly Errand?[] SoloSchedule =
    [
        Battle, Battle, Battle, null, null, Draw, null, Grow, null, Battle, Battle, Battle, null, Collect, null, UseItems, null, null,
        Sell, null, Exchange, Follow, null, Events, Events, Events,
    ];
    private static readonly Errand?[] RoomSchedule = [Host, Host, Host, Host, Host, null, Follow, null];

    /// <summary>The errand of a player at a time, or null to explore. Several players take turns at hosting.</summary>
    public static Errand? Of(TourPlayer player, double seconds)
    {
        var players = player.Tour.Players;
        var schedule = players.Count == 1 ? SoloSchedule : RoomSchedule;
        var (turn, index) = Math.DivRem((int)(seconds / Period), schedule.Length);
        return schedule[index] == Host && players[turn % players.Count] != player ? Guest : schedule[index];
    }

    /// <summary>The moves that lead on from this screen. None if it is not on the way.</summary>
    public Move[] Select(Move[] moves, Random random) => Detours.Where(_ => random.Next(4) == 0).Concat(Taps)
        .Select(name => Array.FindAll(moves, move => move.Gesture == Gesture.Tap && move.ControlName == name))
        .FirstOrDefault(found => found.Length > 0, []);
}
