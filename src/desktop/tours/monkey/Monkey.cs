using System.Numerics;
using Orvane.Battles;
using Orvane.Commons;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>
/// Plays one player's game with random input while a <see cref="Saboteur"/> disturbs it. It throws when the <see cref="Watchdog"/> or
/// the <see cref="Ledger"/> finds a fault, or when client and server differ after a disturbance. See docs/tours.md.
/// </summary>
internal sealed class Monkey
{
    private const int RememberedEvents = 25;
    private const double RememberedSeconds = 12;
    private const string RetryLabel = "再接続する";

    /// <summary>Pulling down from here launches a cat or the gacha's ball.</summary>
    private static readonly Vector2 Sling = new(320, 240);
    private static readonly Vector2 Pull = new(0, 150);

    private static readonly string[] Words = ["ねこ", "nyanko", "nyanko12", "123456789", "", "<b>{0}", "ながいながいながいながいなまえ"];

    private readonly TourPlayer _player;
    private readonly Random _random;
    private readonly Tally _tally;
    private readonly Explorer _explorer;
    private readonly Saboteur _saboteur;
    private readonly Ledger _ledger;
    private readonly Queue<string> _events = [];
    private readonly HashSet<string> _openedLinks = [];
    private Watchdog _watchdog = new();
    private int _comparedAt;

    public Monkey(TourPlayer player, int seed)
    {
        _player = player;
        _random = new Random(seed);
        _tally = player.Tour.Tally;
        _explorer = new Explorer(_random);
        _saboteur = new Saboteur(player, _random, _tally);
        _ledger = new Ledger(player, _tally);
    }

    /// <summary>The most recent moves and disturbances, for the failure report.</summary>
    public IEnumerable<string> Events => _events;

    /// <summary>True while the game may be hanging. The tour must go on until that is decided.</summary>
    public bool IsInDoubt => _watchdog.IsSuspicious;

    private Game Game => _player.Game;

    private static bool IsFighting =>
        Move.Front is BattleController && Battle.HasInstance && Battle.Instance is { IsPlay: true, IsGameOver: false };

    /// <summary>Plays for ever. Yields once per frame.</summary>
    public IEnumerable<int> Play()
    {
        _ledger.Rebase();
        while (true)
        {
            foreach (var frame in Act())
            {
                yield return frame;
                _watchdog.Check(Game);
                var hasBooked = _ledger.Check();
                _saboteur.EndOutage();
                var isKilled = !IsInDoubt && _saboteur.Strike(hasBooked);
                // The back key can quit the game, too.
                if (!isKilled && !Game.IsOver)
                    continue;
                Restart(isKilled);
                yield return frame;
                break;
            }
        }
    }

    public void Record(string what)
    {
        // What led to a hang says more than the attempts to get out of it.
        if (_watchdog.SecondsStuck > RememberedSeconds && !what.StartsWith("fault", StringComparison.Ordinal))
            return;
        _events.Enqueue($"{_tally.Seconds:0.0} {what}");
        if (_events.Count > RememberedEvents)
            _events.Dequeue();
    }

    /// <summary>Sometimes the player stays away for hours, which brings login bonuses and other events.</summary>
    private void Restart(bool isKilled)
    {
        _watchdog = new Watchdog();
        Record(isKilled ? "kill" : "quit");
        _tally.Kills += isKilled ? 1 : 0;
        if (_random.Next(4) == 0)
        {
            _player.Tour.Date += TimeSpan.FromHours(_random.Next(1, 48));
            Record($"date {_player.Tour.Date:yyyy-MM-dd HH:mm}");
        }
        _player.Start();
        _explorer.LoseTrack();
    }

    private IEnumerable<int> Act()
    {
        // Mostly it waits for the game like a player, but some moves fall into transitions and requests.
        var rest = _random.Next(8) == 0 ? _player.Pause(_random.NextDouble() * 0.3) : _player.Pause(0.1).Concat(AwaitInput());
        foreach (var frame in rest.Concat(Compare()).Append(0))
            yield return frame;

        _tally.Moves++;
        foreach (var frame in ChooseInput())
            yield return frame;
    }

    private IEnumerable<int> AwaitInput()
    {
        for (var end = Game.Time.Real + 1; _player.IsBusy && Game.Time.Real < end;)
            yield return 0;
        foreach (var frame in _player.Pause(0.25 + Math.Pow(_random.NextDouble(), 6) * 2))
            yield return frame;
    }

    private IEnumerable<int> ChooseInput()
    {
        if (ScenarioPlayer.HasInstance && !ScenarioPlayer.IsDialogOpen && _random.Next(4) > 0)
        {
            _ledger.NotePress();
            return TutorialSteps.Act(_player, pictures: "");
        }
        if (Game.Events.FocusedField is not null && _random.Next(4) > 0)
            return Type();
        if (_player.Tour.Players.Count > 1 && !Netplay.Client.IsInRoom && _random.Next(20) == 0)
            OpenSharedLink();
        if (IsFighting && Netplay.Client.IsMaster && !ScenarioPlayer.HasInstance && _random.Next(4) == 0)
            return DecideBattle();

        return ChooseMove() is { } move ? Perform(move) : _player.Pause(1);
    }

    /// <summary>Returns null to wait for the other players of a room.</summary>
    private Move? ChooseMove()
    {
        // The back key would get away from input that was left off, and from a title that never becomes ready.
        var mayGoBack = !_watchdog.IsInputOverdue && Move.Front is not TitleController { LoadingCompleted: false };
        var moves = Array.FindAll(Move.FindAll(Game), move => !SpoilsTour(move) && (mayGoBack || move.Gesture != Gesture.Back));
        if (_player.IsBusy)
            return Pick(moves);
        var isInRoom = Move.Front is RoomStandByController;
        if (_random.Next(isInRoom ? 25 : 10) == 0 || Errand.Of(_player, _tally.Seconds) is not { } errand)
            return _explorer.Choose(Move.FrontName, moves);

        if (Move.Front is TitleController)
            return Pick(Array.FindAll(moves, move => move is { Gesture: Gesture.Tap, ControlName: "anywhere" or "PrototypeBtn" }));
        // Exploring would end most battles in the pause popup.
        if (IsFighting)
            return Pick(Array.FindAll(moves, move => move.Gesture == Gesture.Drag));
        var onwards = errand.Select(moves, _random);
        if (isInRoom && (onwards.Length == 0 || _random.Next(3) > 0))
            return null;
        if (onwards.Length == 0)
            return _explorer.Choose(Move.FrontName, moves);
        _explorer.LoseTrack();
        return Pick(onwards);
    }

    /// <summary>Whether the move would replace the tour's player with a new one, or hide the other players' rooms for good.</summary>
    private bool SpoilsTour(Move move) => move.Label == "リセットする"
        || move.ControlName == "YesBtn" && Move.FrontName.Contains("初めから", StringComparison.Ordinal)
        || move.ControlName == "FindBtn" && Move.Front is RoomFilterPopupController && _player.Tour.Players.Count > 1;

    private IEnumerable<int> Perform(Move move)
    {
        Record($"{Move.FrontName}: {move} {move.Label}".ReplaceLineEndings(" "));
        var point = move.Control is null ? AnyPoint() : move.Point;
        if (move.Label != RetryLabel && (move.Control is not null || !_player.IsBusy))
            _ledger.NotePress(Game.Drawing.HitTest(point)?.InParents<Button>()?.Object.Name);
        return move.Gesture switch
        {
            Gesture.Drag when move.Control is null && _random.Next(2) == 0 => _player.Input.Drag(Sling, Sling - Pull, seconds: 0.2),
            Gesture.Tap => _player.Input.Hold(point, seconds: _random.Next(12) == 0 ? 1.2 : 0),
            Gesture.Drag => _player.Input.Drag(point, AnyPoint(), 0.1 + _random.NextDouble() * 0.3),
            _ => _player.Input.Back(),
        };
    }

    private T Pick<T>(T[] choices) => choices[_random.Next(choices.Length)];

    /// <summary>Misses the buttons of dialogs, because a stray tap there could start the game over.</summary>
    private Vector2 AnyPoint()
    {
        var point = new Vector2(_random.Next(Screen.Width), _random.Next(Screen.Height));
        return ScenarioPlayer.IsDialogOpen && Game.Drawing.HitTest(point)?.InParents<Button>() is not null ? Vector2.Zero : point;
    }

    private IEnumerable<int> Type()
    {
        var word = Pick([.. Words, .. _player.Tour.Server.Players.Select(other => other.User.Code)]);
        Record($"type {word}");
        return _player.Input.Type(word).Concat(_player.Input.PressKey("Return"));
    }

    /// <summary>The link may lead to a room that has closed long ago.</summary>
    private void OpenSharedLink()
    {
        if (Pick([.. _player.Tour.Players]).Device.Sharing.Posts.LastOrDefault()?.Link is not { } link || !_openedLinks.Add(link))
            return;
        Record($"link {link}");
        _player.Device.IncomingLinks.Add(link);
    }

    /// <summary>Random launches would take minutes to lose and never win, so the monkey removes the enemies or the ship.</summary>
    private IEnumerable<int> DecideBattle()
    {
        var (battle, wins) = (Battle.Instance, _random.Next(4) > 0);
        Record(wins ? "win" : "lose");
        if (_random.Next(2) == 0)
            BattleSteps.MakeLucky();
        while (IsFighting)
        {
            BattleSteps.Defeat(battle, unit => wins ? unit is EnemyUnit : unit.IsDefenseLine);
            yield return 0;
        }
    }

    /// <summary>After a disturbance, on the first menu screen without popups: sends the pooled requests and compares both sides.</summary>
    private IEnumerable<int> Compare()
    {
        var disturbances = _tally.Disturbances;
        if (_comparedAt == disturbances || !IsAtRest())
            yield break;
        Net.Instance.Request(Net.RequestingLevel.Should);
        while (Net.Instance.IsRequesting)
            yield return 0;
        if (disturbances != _tally.Disturbances || !IsAtRest())
            yield break;
        _comparedAt = disturbances;
        _tally.Comparisons++;
        StateSteps.CompareWithServer(_player);
    }

    private bool IsAtRest() =>
        Move.Front is MenuController or ResultTopController && !_player.IsBusy && !ScenarioPlayer.HasInstance;
}
