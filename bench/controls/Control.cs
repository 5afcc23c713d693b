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
        yield return new Control($"{ScreenState.FrontScreen()}: back key", Point: null);
        foreach (var widget in player.Game.Scene.Root.AllInChildren<Component>())
        {
            if (widget is ISelectable { IsInteractable: true } and not (TextField or Toggle { IsOn: true, Group: not null })
                && player.Input.TryAim(widget.Object, out var point, out _)
                && player.Game.Drawing.HitTest(point)!.InParents<ISelectable>() == widget)
                yield return new Control(PathOf(widget.Object), point);
        }
    }

    public IEnumerable<int> Use(InputDriver input) => Point is { } point ? input.Hold(point, seconds: 0) : input.Back();

    private static string PathOf(GameObject target)
    {
        var name = Number().Replace(target.Name, "");
        return target.Get<PrefabController>() is not null || target.Parent is null || target.Get<Commons.Menu>() is not null
            ? name + ":"
            : $"{PathOf(target.Parent)} {name}";
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();
}
