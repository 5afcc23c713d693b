using System.Numerics;
using Tessel;

namespace Orvane.Bench;

/// <summary>The player's input at a person's pace. Each method runs the game until the screen has answered.</summary>
internal sealed class Hand(TourPlayer player)
{
    /// <summary>Seconds for which the player looks at a screen. A screen's introduction opens within this time.</summary>
    private const double ReactionTime = 0.6;

    private const int MaxPages = 20;

    /// <summary>The screen or popup in front.</summary>
    public static IController? Front => PrefabControllerActivator.SharedInstance.ControllerStack.Peek();

    public TourPlayer Player => player;

    /// <summary>Plays a line of a tour.</summary>
    public void Step(string line) => Run(StepTable.Run(player.Tour, TourScript.Split(line)));

    public void Run(IEnumerable<int> frames) => player.Tour.Run(frames);

    /// <summary>Taps the targets one after another. They are written as in a tour.</summary>
    public void Tap(params string[] targets)
    {
        foreach (var target in targets)
            Act($"tap {target}");
    }

    /// <summary>The selected tab takes no touches.</summary>
    public void SelectTab(string name)
    {
        if (CanTap(name))
            Tap(name);
    }

    public void TapAt(Vector2 point) => Act($"tap at {point.X},{point.Y}");

    public void Back() => Act("back");

    public bool CanTap(string name) => new Target(name).TryAim(player.Game, out _, out _);

    /// <summary>Turns the pages until an object on one of them is on the screen. Later pages are to the right or above.</summary>
    public void TurnTo(GameObject target, string previousButton = "PrevPageBtn", string nextButton = "NextPageBtn")
    {
        for (var turns = 0; player.Game.Drawing.TryGetScreenPosition(target, out var point) && !Screen.Contains(point); turns++)
        {
            if (turns == MaxPages)
                throw new TourException($"No page shows {target.Name}.");
            Tap(point.X < 0 || point.Y < 0 ? previousButton : nextButton);
        }
    }

    /// <summary>Taps an icon of a paged list.</summary>
    public void Pick(string name)
    {
        TurnTo(player.Input.Find(name));
        Tap(name);
    }

    /// <summary>Waits until the screen is at rest, and reads its introduction if one opens.</summary>
    public void Look()
    {
        Run(player.Settle().Concat(player.Pause(ReactionTime)).Concat(player.Settle()));
        if (Front is SpriteImagePopupController && GameData.Instance.Player.IsTutorialFinished)
            Tap("SpriteImagePopup/OkBtn");
    }

    private void Act(string line)
    {
        Step(line);
        Look();
    }
}
