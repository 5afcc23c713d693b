using System.Numerics;
using Orvane.Engine;

namespace Orvane.Desktop;

/// <summary>What a step refers to: an object by its path, or a label by its text if the word was quoted.</summary>
internal sealed record Target(string Name, bool IsText = false)
{
    /// <summary>The matching objects: active ones for a path, readable ones for a text. Exact texts take precedence.</summary>
    public List<GameObject> FindAll(Game game) => IsText
        ? Best(new ScreenReader(game).Texts().Select(text => (text.Label.Object, text.Content)))
        : new InputDriver(game).FindAll(Name);

    /// <summary>The match to scroll towards when none can be touched, or null.</summary>
    public GameObject? FindInList(Game game)
    {
        var found = IsText
            ? Best(game.Scene.Root.AllInChildren<Text>().Select(label => (label.Object, ShownText.ContentOf(label))))
            : FindAll(game);
        return InputDriver.InFrontScreen(found.FindAll(match => match.InParents<ScrollView>() is not null)).FirstOrDefault();
    }

    /// <summary>Finds a point at which a touch on a match would be handled.</summary>
    /// <param name="reason">Why there is no such point.</param>
    public bool TryAim(Game game, out Vector2 point, out string reason)
    {
        reason = IsText ? "no readable label has this text" : "no active object has this name";
        point = default;
        var matches = FindAll(game);
        // A title often repeats the text of its button. Within one screen the first match wins, so that a list yields its top row.
        var front = InputDriver.InFrontScreen(matches).ToHashSet();
        foreach (var match in matches.OrderBy(match => match.InParents<ISelectable>() is null).ThenBy(match => !front.Contains(match)))
        {
            var isReached = new InputDriver(game).TryAim(match, out point, out reason);
            // A label takes no touches itself; the touch goes to what is behind it.
            if (IsText && game.Events.IsOn && new ScreenReader(game).Texts().First(text => text.Label.Object == match) is var shown)
                (isReached, point) = (true, shown.Bounds.Intersect(shown.Window).Center);
            if (!isReached)
                continue;
            var hit = game.Drawing.HitTest(point);
            if (!HandlesTouch(hit))
                reason = "nothing handles a touch there";
            else if (hit!.InParents<ISelectable>() is { IsInteractable: false })
                reason = "it is disabled";
            else
                return true;
        }
        return false;
    }

    public override string ToString() => IsText ? $"\"{Name}\"" : Name;

    private static bool HandlesTouch(GameObject? target) =>
        target is not null
        && (target.Components.Any(component => component.IsRunning && component is IPointerClick or IPointerDown)
            || HandlesTouch(target.Parent));

    private List<GameObject> Best(IEnumerable<(GameObject Object, string Content)> labels)
    {
        var text = Name.ReplaceLineEndings("");
        var matches = labels.Where(label => label.Content.Contains(text, StringComparison.Ordinal)).ToList();
        var isExact = matches.Exists(label => label.Content == text);
        return [.. matches.Where(label => !isExact || label.Content == text).Select(label => label.Object)];
    }
}
