using System.Numerics;
using Orvane.Commons;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>
/// Random input testing: taps, drags and presses the back key at random. Every second round starts in the developers' battle menu
/// and every third injects server faults and kills the game. After each round the game restarts and is checked for leaks.
/// </summary>
internal sealed class Monkey(GameHost host, Server.Faults faults, int seed)
{
    private const double StuckTimeout = 10;
    /// <summary>Longer, because the client waits out the time-out of a lost response: a minute for the last try of a download.</summary>
    private const double StuckTimeoutWithFaults = 70;
    /// <summary>After so many seconds with nothing to touch, faults and kills stop and the round goes on, so that a hang shows.</summary>
    private const double Patience = 5;
    /// <summary>Allowed variation in the component count: some objects on the title screen are transient.</summary>
    private const int Tolerance = 20;
    /// <summary>The chance that the game is killed after an action, in a round with faults.</summary>
    private const double KillChance = 0.005;

    private static readonly string[] FaultNames = ["down", "lost", "late", "error", "garbage", "maintenance", "update", "crash"];

    private readonly Random _random = new(seed);
    private readonly Queue<string> _actions = [];
    private double _lastTouchable;
    private bool _injectsFaults;

    private Game Game => host.Game;
    private bool IsKeptWaiting => Game.Time.Real > _lastTouchable + Patience;
    private bool MayDisturb => _injectsFaults && !IsKeptWaiting;

    /// <summary>The most recent actions, for the failure report.</summary>
    public IEnumerable<string> LastActions => _actions;

    public IEnumerable<int> PlayRounds(int rounds, double seconds)
    {
        (int Objects, int Pictures)? first = null;
        for (var round = 0; round < rounds; round++)
        {
            _injectsFaults = round % 3 == 0;
            if (round % 2 == 1)
            {
                using var _ = Game.Enter();
                Opener.Open("Prototype/Title", []);
            }
            foreach (var frame in PlayRound(seconds))
                yield return frame;
            foreach (var frame in RestartGame())
                yield return frame;

            // A bundle's sprites stay listed until it is unloaded, so their count reveals leaked bundles.
            var now = (Game.Scene.Root.AllInChildren<Component>(includeInactive: true).Count, Game.Library.NamesOf<Sprite>().Count);
            first ??= now;
            if (now.Item1 > first.Value.Objects + Tolerance || now.Item2 > first.Value.Pictures)
                throw new TourException($"Components or pictures leaked: after the first round there were {first}, now {now}.");
        }
    }

    private IEnumerable<int> PlayRound(double seconds)
    {
        _lastTouchable = Game.Time.Real;
        for (var end = Game.Time.Real + seconds; Game.Time.Real < end || IsKeptWaiting;)
        {
            foreach (var frame in Act())
                yield return frame;
            for (var rest = Game.Time.Real + Math.Pow(_random.NextDouble(), 3) * 3; Game.Time.Real < rest;)
                yield return 0;
            // The back key can quit the game, too.
            if (Game.IsOver || (MayDisturb && _random.NextDouble() < KillChance))
            {
                Record(Game.IsOver ? "start" : "kill");
                end -= Game.Time.Real;
                host.Start(Game.Time.Date);
                _lastTouchable = 0;
            }
            Check();
        }
    }

    private IEnumerable<int> RestartGame()
    {
        Record("restart");
        faults.Clear();
        using (Game.Enter())
            AppController.RestartApplication(cacheClear: false);
        for (var end = Game.Time.Real + StuckTimeoutWithFaults; !new InputDriver(Game).Exists("TapToStart") || !Game.Events.IsOn;)
        {
            if (Game.Time.Real > end)
                throw new TourException("The title did not come back.");
            // Decline the offer to resume an interrupted battle.
            foreach (var frame in Game.Events.IsOn && new InputDriver(Game).Exists("NoBtn") ? new InputDriver(Game).Tap("NoBtn") : [0])
                yield return frame;
        }
        for (var end = Game.Time.Real + 1; Game.Time.Real < end;)
            yield return 0;
        using var _ = Game.Enter();
        if (LoadingPopupController.Exists)
            throw new TourException("The loading overlay is still open.");
    }

    private void Check()
    {
        using var _ = Game.Enter();
        if (Game.Time.Scale != 1 && !Battles.Battle.HasInstance)
            throw new TourException($"The time scale is {Game.Time.Scale} outside a battle.");
        if (Touchable().Any())
            _lastTouchable = Game.Time.Real;
        else if (Game.Time.Real > _lastTouchable + (_injectsFaults ? StuckTimeoutWithFaults : StuckTimeout))
            throw new TourException($"Nothing has been touchable since {_lastTouchable:0.0} s.");
    }

    private IEnumerable<int> Act()
    {
        if (IsKeptWaiting)
            faults.Clear();
        var choice = _random.Next(100);
        if (choice < 3 && MayDisturb)
        {
            var fault = FaultNames[_random.Next(FaultNames.Length)];
            Record("fault " + fault);
            faults.TryInject(fault);
            return [];
        }
        if (choice < 10 && _injectsFaults)
        {
            Record("fault up");
            faults.Clear();
            return [];
        }
        if (choice < 15)
        {
            Record("back");
            return new InputDriver(Game).Back();
        }

        var things = Touchable().ToArray();
        var from = things.Length > 0 && choice < 90 ? things[_random.Next(things.Length)].Point : AnyPoint();
        var to = choice < 65 ? from : AnyPoint();
        var name = Game.Drawing.HitTest(from)?.Name;
        Record(from == to ? $"tap {name}" : $"drag {name} {from.X:0},{from.Y:0} {to.X:0},{to.Y:0}");
        return new InputDriver(Game).Drag(from, to, _random.NextDouble() * 0.5);
    }

    private Vector2 AnyPoint() => new(_random.Next(Screen.Width), _random.Next(Screen.Height));

    /// <summary>Everything on the screen that reacts to a touch.</summary>
    private IEnumerable<(GameObject Object, Vector2 Point)> Touchable() =>
        from seen in Game.Events.IsOn ? Game.Drawing.Visible().ToArray() : []
        where seen.Graphic.TakesTouches && HandlesTouch(seen.Graphic.Object)
        let point = Vector2.Transform(seen.Graphic.Object.Rectangle?.Box.Center ?? Vector2.Zero, seen.ToScreen)
        where Screen.Contains(point) && Game.Drawing.HitTest(point) == seen.Graphic.Object
        select (seen.Graphic.Object, point);

    private static bool HandlesTouch(GameObject? target)
    {
        for (; target is not null; target = target.Parent)
        {
            if (target.Components.Any(component => component.IsRunning && component is IPointerClick or IPointerDown or IDrag))
                return true;
        }
        return false;
    }

    private void Record(string act)
    {
        _actions.Enqueue($"{Game.Time.Real:0.0} {act}");
        if (_actions.Count > 15)
            _actions.Dequeue();
    }
}
