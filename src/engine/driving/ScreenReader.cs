using System.Numerics;

namespace Orvane.Engine;

/// <summary>A snapshot of what a player can see in the current frame, for tours and tests.</summary>
public sealed class ScreenReader
{
    internal static readonly Box WholeScreen = new(Vector2.Zero, new Vector2(Screen.Width, Screen.Height));

    private readonly Game _game;
    private readonly (Graphic Graphic, Matrix3x2 ToScreen)[] _drawn;
    private readonly List<(int Order, Box Area)> _covers = [];
    private readonly Dictionary<GameObject, Box> _boxes = [];

    public ScreenReader(Game game)
    {
        _game = game;
        _drawn = [.. game.Drawing.Visible().Where(seen => seen.Graphic.Color.A > 0 && seen.ToScreen.GetDeterminant() != 0)];
        for (var order = 0; order < _drawn.Length; order++)
        {
            if (_drawn[order] is (Picture { TakesTouches: true, Color.A: > 0.2f } cover, var toScreen))
                _covers.Add((order, cover.Object.Rectangle!.Box.Transform(toScreen).Intersect(WindowOf(cover.Object))));
        }
    }

    /// <summary>
    /// The readable labels, back to front: on the screen, inside their masks, and not behind a visible picture that takes touches,
    /// such as the dimmer of a popup.
    /// </summary>
    public IEnumerable<ShownText> Texts()
    {
        for (var order = 0; order < _drawn.Length; order++)
        {
            if (_drawn[order] is not (Text { LetterBounds: { } letters } label, var toScreen))
                continue;
            var bounds = letters.Transform(toScreen);
            if (IsShown(label, bounds, order) && ShownText.ContentOf(label) is var content && !string.IsNullOrWhiteSpace(content))
                yield return new ShownText(label, content, bounds, WindowOf(label.Object));
        }
    }

    /// <summary>The visible pictures, by the same rules as <see cref="Texts"/>.</summary>
    internal IEnumerable<Picture> Pictures() =>
        _drawn.Where((seen, order) =>
                seen.Graphic is Picture picture && IsShown(picture, picture.Object.Rectangle!.Box.Transform(seen.ToScreen), order))
            .Select(seen => (Picture)seen.Graphic);

    /// <summary>An object's rectangle in screen points.</summary>
    internal Box BoxOf(GameObject target)
    {
        if (!_boxes.TryGetValue(target, out var box))
            _boxes[target] = box = target.Rectangle!.Box.Transform(_game.Drawing.LocalToScreen(target));
        return box;
    }

    /// <summary>Whether a picture that takes touches hides a label at the given point.</summary>
    internal bool IsCovered(Text label, Vector2 point) => IsCovered(Array.FindIndex(_drawn, seen => seen.Graphic == label), point);

    private Box WindowOf(GameObject target)
    {
        var window = WholeScreen;
        for (var parent = target.Parent; parent is not null; parent = parent.Parent)
        {
            if (parent.Mask is { IsRunning: true })
                window = window.Intersect(BoxOf(parent));
        }
        return window;
    }

    /// <summary>More than half of the height must be inside the masks, and the middle of that part must be uncovered.</summary>
    private bool IsShown(Graphic graphic, Box bounds, int order)
    {
        var window = WindowOf(graphic.Object);
        var visible = bounds.Intersect(window);
        return visible.Size.X > 0 && visible.Size.Y > Math.Min(bounds.Size.Y, window.Size.Y) / 2
            && !IsCovered(order, visible.Center);
    }

    private bool IsCovered(int order, Vector2 point) => _covers.Exists(cover => cover.Order > order && cover.Area.Contains(point));
}
