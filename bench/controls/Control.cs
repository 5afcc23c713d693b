using System.Numerics;
using System.Text.RegularExpressions;
using Tessel;

namespace Orvane.Bench;

/// <summary>A button or toggle of a screen, or that screen's back key. The rows of a list count as one control.</summary>
/// <param name="Point">Where to tap it, or null for the back key.</param>
internal sealed partial record Control(string Name, Vector2? Point)
{
    /// <summary>The controls that a player can use in this frame.</summary>
    public static IEnumerable<Control> Available(TourPlayer player)
    {
        yield return new Control($"{Move.FrontName} back key", Point: null);
        foreach (var widget in player.Game.Scene.Root.AllInChildren<Component>().Where(IsPressable))
        {
            if (player.Input.TryAim(widget.Object, out var point, out _)
                && player.Game.Drawing.HitTest(point)!.InParents<ISelectable>() == widget)
                yield return new Control(PathOf(widget.Object), point);
        }
    }

    public IEnumerable<int> Use(InputDriver input) => Point is { } point ? input.Hold(point, seconds: 0.1) : input.Back();

    /// <summary>Presses it several times at one point, like a double-click. Only the first press waits until the screen takes it.</summary>
    public IEnumerable<int> UseRepeatedly(Game game, int times, double interval)
    {
        var input = new InputDriver(game);
        while (Point is { } point ? game.Events.IgnoresPress(point) : game.Events.IgnoresBack)
            yield return 0;
        foreach (var frame in Point is { } place ? input.Click(place, times, interval) : input.PressKey("Escape", times, interval))
            yield return frame;
    }

    private static bool IsPressable(Component widget) => widget.IsRunning && widget switch
    {
        Button button => button.IsInteractable,
        Toggle toggle => toggle is { IsInteractable: true } and not { IsOn: true, Group: not null },
        _ => false,
    };

    /// <summary>The names from the screen or the menu frame down to the object, without numbers.</summary>
    private static string PathOf(GameObject target)
    {
        // The shared dialogs count as one screen per title.
        if (target == Move.Front?.Object)
            return Move.FrontName;
        var name = Number().Replace(target.Name, "");
        var isTop = target.Parent is null || target.Get<PrefabController>() is not null || target.Get<Commons.Menu>() is not null;
        return isTop ? name : $"{PathOf(target.Parent!)} {name}";
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();
}
