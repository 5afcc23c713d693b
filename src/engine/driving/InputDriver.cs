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
    /// The active objects at a path, in scene order. Each segment is the name of a descendant of the previous one. "Row[2]" is the
    /// third "Row" of the front-most screen that has any.
    /// </summary>
    public List<GameObject> FindAll(string path)
    {
        List<GameObject> found = [game.Scene.Root];
        foreach (var segment in path.Split('/'))
        {
            var named = Named(found, segment);
            if (named.Count == 0 && segment.Split('[', ']') is [var name, var number, ""] && int.TryParse(number, out var index))
                named = [.. InFrontScreen(Named(found, name)).Skip(index).Take(1)];
            found = named;
        }
        return found;
    }

    /// <summary>Finds an object like <see cref="FindAll"/>. Among several it prefers a touchable one, then the front-most.</summary>
    public GameObject Find(string name)
    {
        var found = FindAll(name);
        if (found.Count == 0)
            throw new InputDriverException($"No active object is named \"{name}\".");
        return found.LastOrDefault(target => TryAim(target, out _, out _)) ?? found[^1];
    }

    public bool Exists(string name) => FindAll(name).Count > 0;

    /// <summary>The objects that are on the same screen or popup as the last one.</summary>
    public static IEnumerable<GameObject> InFrontScreen(List<GameObject> objects) =>
        objects.Where(target => ScreenOf(target) == ScreenOf(objects[^1]));

    /// <summary>Whether a tween or an animator is on its way to an end state, or a list is scrolling. Loops do not count.</summary>
    public bool IsInTransition() =>
        Tweens.Running.Existing?.Within(game.Scene.Root).Any(tween => tween.IsTransition) == true
        || game.Scene.Root.AllInChildren<Component>()
            .Exists(part => part is Animator { IsInTransition: true } or ScrollView { IsMoving: true });

    public IEnumerable<int> Tap(string name) => Hold(name, 0);

    public IEnumerable<int> Hold(string name, double seconds)
    {
        Vector2 point;
        // A popup may still be growing while it takes no presses, so aim again in every frame.
        while (true)
        {
            if (!TryAim(Find(name), out point, out var reason))
                throw new InputDriverException($"\"{name}\" can't be touched: {reason}.");
            if (!game.Events.IgnoresPress(point))
                break;
            yield return 0;
        }
        foreach (var frame in Hold(point, seconds))
            yield return frame;
    }

    /// <summary>Presses as soon as a press counts there, as a player does who looks first.</summary>
    /// <param name="beforeRelease">Frames to play at the end, while the pointer is still down.</param>
    public IEnumerable<int> Hold(Vector2 point, double seconds, IEnumerable<int>? beforeRelease = null)
    {
        while (game.Events.IgnoresPress(point))
            yield return 0;
        game.Input.Down(0, point);
        yield return 0;
        for (var end = game.Time.Real + seconds; game.Time.Real < end;)
            yield return 0;
        foreach (var frame in beforeRelease ?? [])
            yield return frame;
        game.Input.Up(0, point);
        yield return 0;
    }

    /// <summary>Short presses at one point, the given seconds apart. Unlike the others, they do not wait until a press counts.</summary>
    public IEnumerable<int> Click(Vector2 point, int times, double interval) => Repeat(times, interval, () => Click(point));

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

    /// <summary>Presses a key several times, the given seconds apart.</summary>
    public IEnumerable<int> PressKey(string key, int times, double interval) => Repeat(times, interval, () => PressKey(key));

    public IEnumerable<int> Back()
    {
        while (game.Events.IgnoresBack)
            yield return 0;
        foreach (var frame in PressKey("Escape"))
            yield return frame;
    }

    /// <summary>
    /// Scrolls the nearest list around the target some way towards it, with the wheel or by dragging. Yields nothing if the target
    /// is in no list or already in the middle of it.
    /// </summary>
    public IEnumerable<int> ScrollTowards(GameObject target)
    {
        const float nearEnough = 30;
        const float wheelNotch = 110;
        for (var list = target.Parent?.InParents<ScrollView>(); list is not null; list = list.Object.Parent?.InParents<ScrollView>())
        {
            if (!game.Drawing.TryGetScreenPosition(target, out var point)
                || !game.Drawing.TryGetScreenPosition(list.Object, out var middle))
                yield break;
            var axis = list.Axis == Axis.Vertical ? Vector2.UnitY : Vector2.UnitX;
            var distance = Vector2.Dot(middle - point, axis);
            if (Math.Abs(distance) < nearEnough || game.Drawing.HitTest(middle)?.IsWithin(list.Object) != true)
                continue;
            if (list.TakesWheel)
            {
                game.Input.Wheel(middle, (list.Axis == Axis.Vertical ? -distance : distance) / wheelNotch);
            }
            else
            {
                var reach = Vector2.Dot(list.Object.Rectangle!.Size, axis) * 0.45f;
                foreach (var frame in Drag(middle, middle + axis * Math.Clamp(distance, -reach, reach), seconds: 0.2))
                    yield return frame;
            }
            for (var end = game.Time.Real + 0.6; game.Time.Real < end;)
                yield return 0;
            yield break;
        }
    }

    /// <summary>Finds the screen point at which a touch reaches the target, or the reason why there is none.</summary>
    public bool TryAim(GameObject target, out Vector2 point, out string reason)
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

    private IEnumerable<int> Click(Vector2 point)
    {
        game.Input.Down(0, point);
        yield return 0;
        game.Input.Up(0, point);
        yield return 0;
    }

    private IEnumerable<int> Repeat(int times, double interval, Func<IEnumerable<int>> press)
    {
        for (var (count, start) = (0, game.Time.Real); count < times; count++)
        {
            while (game.Time.Real < start + count * interval)
                yield return 0;
            foreach (var frame in press())
                yield return frame;
        }
    }

    private static GameObject ScreenOf(GameObject target) =>
        target is { IsSeparateView: false, Parent: { } parent } ? ScreenOf(parent) : target;

    private static List<GameObject> Named(List<GameObject> parents, string name)
    {
        var found = new List<GameObject>();
        parents.ForEach(Collect);
        return [.. found.Distinct()];

        void Collect(GameObject parent)
        {
            foreach (var child in parent.Children)
            {
                if (!child.IsActive)
                    continue;
                if (child.Name == name)
                    found.Add(child);
                Collect(child);
            }
        }
    }
}

/// <summary>Thrown for a simulated action that a player could not have performed.</summary>
public sealed class InputDriverException(string message) : Exception(message);
