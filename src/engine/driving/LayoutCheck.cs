using System.Numerics;
using System.Text.RegularExpressions;

namespace Orvane.Engine;

/// <summary>
/// Finds visible layout faults in the current frame. Objects with <see cref="GameObject.SkipsLayoutCheck"/> and their descendants
/// are ignored.
/// </summary>
public static partial class LayoutCheck
{
    /// <summary>How far letters may reach over an edge or into other letters, in screen points.</summary>
    private const float Tolerance = 2;

    /// <summary>A label that has shrunk below this size needs more room. Text that players wrote may be smaller.</summary>
    private const float MinShrunkSize = 15;

    /// <summary>One message per fault, naming the object.</summary>
    public static List<string> Run(Game game)
    {
        var screen = new ScreenReader(game);
        var texts = screen.Texts().Where(text => IsChecked(text.Label.Object)).ToArray();
        var faults = new List<string>();
        for (var i = 0; i < texts.Length; i++)
        {
            var text = texts[i];
            faults.AddRange(FaultsOf(text, screen).Select(fault => $"{Describe(text)} {fault}"));
            faults.AddRange(texts.Skip(i + 1).Where(front => Overlap(text, front, screen) && !IsBehindPanelOf(front, text, screen))
                .Select(front => $"{Describe(text)} overlaps {Describe(front)}"));
        }
        faults.AddRange(
            screen.Pictures().Where(picture => IsChecked(picture.Object) && LacksSprite(picture))
                .Select(picture => $"{PathOf(picture.Object)} has no sprite, or its bundle was unloaded"));
        return faults;
    }

    private static IEnumerable<string> FaultsOf(ShownText text, ScreenReader screen)
    {
        if (text.Content.Contains(ShownText.MissingGlyph, StringComparison.Ordinal))
            yield return "has characters that the font lacks";
        if (text.Label.IsRich && Markup().IsMatch(text.Content))
            yield return "shows unparsed markup";
        if (text.Label.IsRich && text.Label.DrawnSize < Math.Min(MinShrunkSize, text.Label.TextSize))
            yield return $"has shrunk to size {text.Label.DrawnSize}";

        // Rows may be cut along the axis on which their list scrolls.
        var scrollsSideways = false;
        var isMasked = false;
        var isPanelChecked = false;
        for (var parent = text.Label.Object.Parent; parent is not null; parent = parent.Parent)
        {
            if (parent.Mask is { IsRunning: true })
            {
                isMasked = true;
                scrollsSideways |= parent.Get<ScrollView>() is { Axis: Axis.Horizontal };
                if (!scrollsSideways && Excess(text.Bounds, screen.BoxOf(parent), sidewaysOnly: true) is > Tolerance and var cut)
                    yield return $"is cut by {cut:0} at the side of the mask {parent.Name}";
            }
            if (isMasked || isPanelChecked || !IsPanelFor(text, parent, screen))
                continue;
            isPanelChecked = true;
            if (Excess(text.Bounds, screen.BoxOf(parent), sidewaysOnly: false) is > Tolerance and var excess)
                yield return $"reaches {excess:0} outside {parent.Name}";
        }
        if (!scrollsSideways && Excess(text.Bounds, ScreenReader.WholeScreen, sidewaysOnly: isMasked) is > Tolerance and var outside)
            yield return $"reaches {outside:0} outside the screen";
    }

    /// <summary>A panel is a nine-slice picture, or a button unless the text is a caption at its edge.</summary>
    private static bool IsPanelFor(ShownText text, GameObject parent, ScreenReader screen) =>
        parent.Get<Picture>() is { IsRunning: true, Color.A: > 0, Sprite: { } sprite }
        && (sprite.Slice != default
            || parent.Get<Button>() is not null && screen.BoxOf(parent) is var box
            && Math.Abs(text.Bounds.Center.Y - box.Center.Y) < box.Size.Y / 4);

    private static float Excess(Box inner, Box outer, bool sidewaysOnly)
    {
        var excess = Vector2.Max(outer.Min - inner.Min, inner.Max - outer.Max);
        return sidewaysOnly ? excess.X : Math.Max(excess.X, excess.Y);
    }

    private static bool Overlap(ShownText back, ShownText front, ScreenReader screen) =>
        back.Bounds.Intersect(back.Window).Intersect(front.Bounds.Intersect(front.Window)) is var shared
        && shared.Size is { X: > Tolerance, Y: > Tolerance } && !screen.IsCovered(back.Label, shared.Center);

    /// <summary>Whether the front text has its own background, which hides the other text completely, as a tab's highlight does.</summary>
    private static bool IsBehindPanelOf(ShownText front, ShownText back, ScreenReader screen) =>
        front.Label.Object.InParents<Picture>() is { IsRunning: true, Color.A: >= 1, Object: var panel }
        && !back.Label.Object.IsWithin(panel) && Excess(back.Bounds, screen.BoxOf(panel), sidewaysOnly: false) <= 0;

    private static bool LacksSprite(Picture picture) =>
        !picture.Sprite.IsAlive() && !picture.IsSolid;

    private static bool IsChecked(GameObject? target) => target is null || !target.SkipsLayoutCheck && IsChecked(target.Parent);

    private static string Describe(ShownText text) =>
        $"\"{(text.Content.Length > 24 ? text.Content[..24] + "…" : text.Content)}\" ({PathOf(text.Label.Object)})";

    private static string PathOf(GameObject target) => $"{target.Parent?.Parent?.Name}/{target.Parent?.Name}/{target.Name}";

    [GeneratedRegex(@"</?[A-Za-z]+(=[^<>]*)?>|\{\d+(:[^{}]*)?\}|\\n")]
    private static partial Regex Markup();
}
