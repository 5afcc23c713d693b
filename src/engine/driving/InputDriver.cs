using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Simulates a player's input, limited to what is visible and touchable. Each action is a sequence of frames: the caller steps
/// the game once per element. An action that a player could not perform throws with the reason.
/// </summary>
public sealed class InputDriver(Game game)
{
    /// <summary>The texts visible on the screen, back to front.</summary>
    public IEnumerable<string> Texts() =>
        from seen in game.Drawing.Visible()
        where seen.Graphic is Text { Color.A: > 0, Content.Length: > 0 }
        let point = Vector2.Transform(seen.Graphic.Object.Rectangle!.Box.Center, seen.ToScreen)
        where Screen.Contains(point)
        select ((Text)seen.Graphic).Content;

    /// <summary>
    /// Finds an active object by its name or the end of its path. Among several matches it prefers a touchable one, then the
    /// front-most.
    /// </summary>
    public GameObject Find(string name)
    {
        var found = new List<GameObject>();
        Collect(game.Scene.Root, name.Split('/'), found);
        if (found.Count == 0)
            throw new InputDriverException($"No active object is named \"{name}\".");
        return found.LastOrDefault(target => TryAim(target, out _, out _)) ?? found[^1];
    }

    public bool Exists(string name)
    {
        var found = new List<GameObject>();
        Collect(game.Scene.Root, name.Split('/'), found);
        return found.Count > 0;
    }

    public IEnumerable<int> Tap(string name) => Hold(name, 0);

    public IEnumerable<int> Hold(string name, double seconds)
    {
        var target = Find(name);
        if (!TryAim(target, out var point, out var reason))
            throw new InputDriverException($"\"{name}\" can't be touched: {reason}.");

        game.Input.Down(0, point);
        yield return 0;
        for (var end = game.Time.Real + seconds; game.Time.Real < end;)
            yield return 0;
        game.Input.Up(0, point);
        yield return 0;
    }

    /// <summary>Drags in a straight line between two screen points.</summary>
    public IEnumerable<int> Drag(Vector2 from, Vector2 to, double seconds)
    {
        game.Input.Down(0, from);
        yield return 0;
        for (var start = game.Time.Real; game.Time.Real < start + seconds;)
        {
            game.Input.Move(0, Vector2.Lerp(from, to, (float)((game.Time.Real - start) / seconds)));
            yield return 0;
        }
        game.Input.Move(0, to);
        yield return 0;
        game.Input.Up(0, to);
        yield return 0;
    }

    /// <summary>Types into the focused text field.</summary>
    public IEnumerable<int> Type(string text)
    {
        if (game.Events.FocusedField is null)
            throw new InputDriverException("No text field has the focus. Tap one first.");
        game.Input.Type(text);
        yield return 0;
    }

    /// <summary>Presses a key, such as "Return", "Backspace" or <see cref="Input.PasteKey"/>.</summary>
    public IEnumerable<int> PressKey(string key)
    {
        game.Input.KeyDown(key);
        yield return 0;
    }

    public IEnumerable<int> Back() => PressKey("Escape");

    private static void Collect(GameObject parent, string[] path, List<GameObject> found)
    {
        foreach (var child in parent.Children)
        {
            if (!child.IsActive)
                continue;
            if (EndsWith(child, path))
                found.Add(child);
            Collect(child, path, found);
        }
    }

    private static bool EndsWith(GameObject? target, string[] path)
    {
        for (var i = path.Length - 1; i >= 0; i--, target = target.Parent)
        {
            if (target?.Name != path[i])
                return false;
        }
        return true;
    }

    private bool TryAim(GameObject target, out Vector2 point, out string reason)
    {
        reason = "";
        if (!game.Drawing.TryGetScreenPosition(target, out point))
            reason = "no camera renders it";
        else if (!Screen.Contains(point))
            reason = "it is outside the screen";
        else if (!game.Events.IsOn)
            reason = "input is disabled";
        else if (game.Drawing.HitTest(point) is not { } hit)
            reason = "nothing receives touches there";
        else if (!hit.IsWithin(target))
            reason = $"{hit.Name} covers it";
        return reason.Length == 0;
    }
}

/// <summary>Thrown for a simulated action that a player could not have performed.</summary>
public sealed class InputDriverException(string message) : Exception(message);
