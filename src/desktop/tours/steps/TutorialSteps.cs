/*
 * Plays the running tutorial by repeatedly choosing an input from what is on the screen and from
 * the current scenario action. The steps differ only in the function they pass to Run, which calls
 * it again whenever its frames run out, watches the action id and stops at the wanted action. Act
 * is the regular choice: it lets the battle bot fight where enemies must be beaten, and otherwise
 * asks ChooseInput. Each function must return at least one frame, or Run would loop without
 * letting the game advance.
 */
using System.Numerics;
using Orvane.Battles;
using Orvane.Commons;
using Orvane.Engine;
using Orvane.ScenarioActions;
using Tessel;

namespace Orvane.Desktop;

/// <summary>Plays the tutorial as a new player would: by reading the messages and following the paw.</summary>
internal static class TutorialSteps
{
    /// <summary>
    /// The limit, in game seconds, applies to a single action and starts anew when the action id
    /// changes.
    /// </summary>
    private const double LongestAction = 200;
    private const float Pull = 170;

    private static readonly Vector2 Middle = new(320, 700);
    private static readonly Vector2 Sling = new(320, 320);

    [Step("tutorial on")]
    private static void TurnOn(Tour tour) => tour.PlaysTutorial = true;

    /// <summary>Plays until the action with this id begins, or to the end. With a prefix, takes a picture before every input.</summary>
    [Step("tutorial play")]
    private static IEnumerable<int> Play(TourPlayer player, int until = 0, string pictures = "") =>
        Run(player, until, () => Act(player, pictures));

    /// <summary>Only reads the messages, and lets every other action time out.</summary>
    [Step("tutorial idle")]
    private static IEnumerable<int> Idle(TourPlayer player, int until) =>
        Run(player, until, () => Front is TutorialMessageWindowPopupController ? Tap(player, Middle) : [0]);

    /// <summary>Taps and drags at random between the inputs that the tutorial asks for.</summary>
    [Step("tutorial fidget")]
    private static IEnumerable<int> Fidget(TourPlayer player, int until, int seed)
    {
        // The seed makes both the choices and the points repeatable.
        var random = new Random(seed);
        // Of twelve equal chances, one gives the proper input so that the tutorial can progress,
        // one drags, one goes back and nine tap.
        return Run(player, until, () => random.Next(12) switch
        {
            0 => Act(player, pictures: ""),
            1 => player.Input.Drag(Anywhere(), Anywhere(), seconds: 0.1),
            2 => player.Input.Back(),
            _ => player.Input.Hold(Anywhere(), seconds: 0),
        });

        Vector2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));
    }

    /// <summary>Launches the cat sideways, where it meets nothing.</summary>
    [Step("tutorial miss")]
    private static IEnumerable<int> Miss(TourPlayer player) =>
        player.Until(() => player.Input.Exists("TutorialHand"), "The tutorial does not ask for a launch.")
            .Concat(player.Input.Drag(Sling, Sling + new Vector2(70, -1), seconds: 0.4));

    private static IController? Front => PrefabControllerActivator.SharedInstance.ControllerStack.Peek();

    private static IEnumerable<int> Run(TourPlayer player, int until, Func<IEnumerable<int>> act)
    {
        foreach (var frame in player.Until(() => ScenarioPlayer.HasInstance, "The tutorial is not running."))
            yield return frame;
        var (actionId, since, isReached) = (0, 0.0, false);
        // The instance is fetched anew in each round, and the loop ends when the scenario player
        // is gone. With until at 0 this is the only regular end.
        while (!isReached && ScenarioPlayer.Instance is { } scenario)
        {
            foreach (var frame in act())
            {
                if (scenario.ActionId != actionId)
                    (actionId, since) = (scenario.ActionId, player.Game.Time.Real);
                // Once set, this stays set, even if the action moves on while a touch is still
                // held.
                isReached |= until > 0 && actionId == until;
                // Leaving in the middle of a drag would leave the touch down, so it waits for the
                // release.
                if (isReached && !player.Game.Input.IsHeld)
                    yield break;
                if (player.Game.Time.Real > since + LongestAction)
                    throw new TourException($"The tutorial is stuck at action {actionId}. On the screen: {player.ScreenText}");
                yield return frame;
            }
        }
        // With a wanted action it must have been reached. Without one, the player's data must say
        // that the tutorial is finished.
        if (until > 0 ? !isReached : !GameData.Instance.Player.IsTutorialFinished)
            throw new TourException($"The tutorial stopped at action {actionId}. On the screen: {player.ScreenText}");
    }

    /// <summary>Gives the input that the tutorial asks for at this moment, if any.</summary>
    public static IEnumerable<int> Act(TourPlayer player, string pictures)
    {
        var (game, actionId) = (player.Game, ScenarioPlayer.Instance!.ActionId);
        var action = Asset.Load<ScenarioActionForm>(actionId);
        // The game-over condition applies to both action types. The bot plays until the action
        // changes, and beyond that until its touch is released. The appended frame keeps the
        // sequence from being empty.
        if (action is JudgeClear or WaitingDestroyEnemies && !Battle.Instance.IsGameOver)
            return BattleBot.Average.Play(game, new Random(1)).TakeWhile(_ => IsRunning() || game.Input.IsHeld).Append(0);
        if (ChooseInput(player, action) is not { } input)
            return [0];
        // The pause lets the screen come to rest before the picture, and the input follows it.
        // Stories get no pictures here.
        return pictures.Length > 0 && Front is not StoryController ? player.Pause(0.6).Concat(Picture()).Concat(input) : input;

        bool IsRunning() => ScenarioPlayer.Instance?.ActionId == actionId;

        IEnumerable<int> Picture()
        {
            var name = $"{pictures}-{actionId:D3}";
            // Several inputs can belong to one action. For action 12 the first picture ends in
            // -012, the second in -012-2.
            var taken = player.Tour.Pictures.Count(path => Path.GetFileName(path).StartsWith(name, StringComparison.Ordinal));
            foreach (var frame in ScreenSteps.Picture(player, taken == 0 ? name : $"{name}-{taken + 1}"))
                yield return frame;
        }
    }

    /// <summary>
    /// The order is a priority: the paw, then the launch hand, then messages and stories, then
    /// popups. Null means that nothing is asked for yet, and Act then waits one frame.
    /// </summary>
    private static IEnumerable<int>? ChooseInput(TourPlayer player, ScenarioActionForm? action)
    {
        if (player.Game.Scene.Find("TutorialTap") is { } paw)
            return TapOn(player, paw);
        if (player.Input.Exists("TutorialHand"))
            return Launch(player, action is WaitingMagic);
        if (Front is TutorialMessageWindowPopupController or StoryController || action?.isTap == true)
            return Tap(player, Middle);
        // While the button cannot be aimed at, the code falls through to null and the next round
        // tries again.
        if (Front is SpriteImagePopupController && new Target("OkBtn").TryAim(player.Game, out var button, out _))
            return Tap(player, button);
        return Front is GachaAnimationSceneController
            ? player.Input.Drag(Sling, Sling - Vector2.UnitY * 250, seconds: 0.4).Concat(Tap(player, Middle))
            : null;
    }

    private static IEnumerable<int> Tap(TourPlayer player, Vector2 point) => player.Input.Hold(point, seconds: 0).Append(0);

    /// <summary>
    /// Being an iterator, it reads the paw's position only when the press begins, after any pause
    /// and picture in Act, so a paw that has moved is still hit.
    /// </summary>
    private static IEnumerable<int> TapOn(TourPlayer player, GameObject paw)
    {
        foreach (var frame in Tap(player, Overlay.Instance!.Camera.WorldToScreen(paw.Position)))
            yield return frame;
    }

    private static IEnumerable<int> Launch(TourPlayer player, bool isAtMagician)
    {
        var battle = Battle.Instance;
        var from = battle.UnitSpawner!.Object.Position;
        var target = isAtMagician ? TutorialHelper.FindCats().Find(cat => cat.MagicCount is not null) as Unit
            : battle.UnitManager.FindNearestSearchableEnemy(from);
        // Without a target the shot goes straight up.
        var aim = target is null ? Vector2.UnitY : Vector2.Normalize((target.Object.Position - from).AsVector2());
        // The drag goes opposite to the aim, like a slingshot. Aiming straight up pulls from (320,
        // 320) to (320, 150), and an aim of (0.6, 0.8) pulls to (218, 184).
        return player.Input.Drag(Sling, Sling - aim * Pull, seconds: 0.4);
    }
}
