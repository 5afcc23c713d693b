using System.Numerics;
using Orvane.Engine;
using Tessel;

namespace Orvane.Desktop;

internal enum Gesture
{
    Tap,
    Drag,
    Back,
}

/// <summary>An input that is possible at this moment.</summary>
/// <param name="Name">The control's path without digits, so that all rows of a list count as one control.</param>
/// <param name="Control">The object that handles the touch, or null for the back key and for touches at a random point.</param>
internal sealed record Move(Gesture Gesture, string Name, GameObject? Control = null, Vector2 Point = default)
{
    /// <summary>Stories, the tutorial and the battle read touches without a control.</summary>
    private static readonly Move[] Anywhere = [new(Gesture.Tap, "anywhere"), new(Gesture.Drag, "anywhere"), new(Gesture.Back, "key")];

    /// <summary>The popup on top of the stack, or else the root screen.</summary>
    public static IController? Front =>
        PrefabControllerActivator.SharedInstance.ControllerStack.Peek() ?? PrefabControllerActivator.SharedInstance.CurrentRootController;

    /// <summary>The name of <see cref="Front"/>. The shared dialogs are told apart by their titles.</summary>
    public static string FrontName => Front switch
    {
        Frameworks.Controller { parameter: CommonPopupParameter dialog } => $"dialog {dialog.title} {dialog.SecondButtonText}",
        Frameworks.Controller { parameter: MessageDialogParameter dialog } => $"message {dialog.title}",
        { } front => Opener.TemplateOf(front.GetType()),
        null => "nothing",
    };

    /// <summary>The control's own name or, for an unnamed part of a widget, the widget's.</summary>
    public string ControlName => Name.Split('/').LastOrDefault(name => name != "Object" && !name.StartsWith('_'), Name);

    /// <summary>The first text on the control, or null.</summary>
    public string? Label => Control?.InChildren<Text>()?.Content;

    /// <summary>A move for every enabled control that a touch would reach, and those that need no control.</summary>
    public static Move[] FindAll(Game game) => [.. OnControls(game), .. Anywhere];

    public override string ToString() => $"{Gesture} {ControlName}";

    private static IEnumerable<Move> OnControls(Game game) =>
        from seen in game.Events.IsOn ? game.Drawing.Visible().Where(seen => seen.Graphic.TakesTouches).ToArray() : []
        let point = Vector2.Transform(seen.Graphic.Object.Rectangle?.Box.Center ?? Vector2.Zero, seen.ToScreen)
        where Screen.Contains(point)
        let hit = game.Drawing.HitTest(point)
        where hit is not null && hit.IsWithin(seen.Graphic.Object)
        from gesture in (Gesture[])[Gesture.Tap, Gesture.Drag]
        let control = FindHandler(hit, gesture)
        where control is not null && control.Components.All(component => component is not ISelectable { IsInteractable: false })
        select new Move(gesture, string.Concat(PathOf(control).Where(letter => !char.IsAsciiDigit(letter))), control, point);

    private static GameObject? FindHandler(GameObject? target, Gesture gesture) =>
        target is null || target.Components.Any(part =>
            part.IsRunning && (gesture == Gesture.Drag ? part is IDrag : part is IPointerClick or IPointerDown))
            ? target
            : FindHandler(target.Parent, gesture);

    private static string PathOf(GameObject control) =>
        control is { IsSeparateView: false, Parent: { } parent } ? $"{PathOf(parent)}/{control.Name}" : control.Name;
}
