using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Turns touches into widget events. Only the first finger is delivered, except to components that implement <see
/// cref="IMultiTouch"/>.
/// </summary>
public sealed class EventSystem
{
    /// <summary>A touch that moves less than this many points still counts as a tap.</summary>
    public const float DragThreshold = 10;

    /// <summary>For about how many seconds a movement of the wheel counts towards the direction of a swipe.</summary>
    private const double SwipeMemory = 0.1;

    private readonly Game _game;
    private readonly List<Press> _presses = [];
    private bool _isOn = true;

    /// <summary>How far the wheel has moved lately, sideways and upright.</summary>
    private Vector2 _wheelTravel;
    private double _wheelMovedAt;

    internal EventSystem(Game game) => _game = game;

    /// <summary>While false, widgets receive no events. Setting it to false cancels the presses and drags in progress.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            _isOn = value;
            if (value)
                return;
            CancelAll();
            FocusedField?.Blur();
        }
    }

    /// <summary>
    /// Decides whether a touch that begins at a point may press the widget there, and for null whether the back key counts. A refused
    /// touch can only drag: no widget looks pressed and none is clicked. Without a filter every press counts.
    /// </summary>
    public Func<GameObject?, Vector2, bool>? PressFilter { get; set; }

    /// <summary>The widget at which a touch began in this frame, whether or not it may press it.</summary>
    public GameObject? Touched { get; private set; }

    /// <summary>Whether a touch that may press something began in this frame.</summary>
    public bool PressBegan { get; private set; }

    /// <summary>The widget that is handling a press at this moment, or null.</summary>
    public GameObject? Handling { get; private set; }

    /// <summary>The text field that receives the keyboard, or null. While there is one, other code sees no key presses.</summary>
    public TextField? FocusedField { get; internal set; }

    /// <summary>Whether the filter refuses the back key.</summary>
    public bool IgnoresBack => _isOn && !MayPress(null, default);

    /// <summary>Whether the filter would refuse a touch at this point.</summary>
    public bool IgnoresPress(Vector2 point) => _isOn && _game.Drawing.HitTest(point) is { } target && !MayPress(target, point);

    internal void Deliver()
    {
        (Touched, PressBegan) = (null, false);
        for (var i = _presses.Count - 1; i >= 0; i--)
        {
            if (i < _presses.Count && !_presses[i].Target.IsActive)
                Cancel(_presses[i]);
        }

        foreach (var report in _game.Input.Reports)
        {
            if (!_isOn)
                continue;
            var press = _presses.Find(press => press.Pointer.Id == report.Id);
            switch (report.Kind)
            {
                case Input.ReportKind.Down:
                    Cancel(press);
                    Down(report.Id, report.Point);
                    break;
                case Input.ReportKind.Move when press is not null:
                    Move(press, report.Point);
                    break;
                case Input.ReportKind.Up when press is not null:
                    Up(press, report.Point);
                    break;
                case Input.ReportKind.Key or Input.ReportKind.KeyRepeat when FocusedField is not null:
                    _game.Input.ConsumeKey(report.Key);
                    Edit(field => field.PressKey(report.Key));
                    break;
                case Input.ReportKind.Text:
                    Edit(field => field.Insert(report.Text));
                    break;
                case Input.ReportKind.Composition:
                    Edit(field => field.Compose(report.Text));
                    break;
                case Input.ReportKind.FocusLost:
                    CancelAll();
                    Edit(static field => field.EndComposition());
                    break;
                case Input.ReportKind.Wheel when IsMainDirection(report, isSideways: false):
                    SendWheel(report, static _ => true);
                    break;
                case Input.ReportKind.SidewaysWheel when IsMainDirection(report, isSideways: true):
                    SendWheel(report, static listener => listener.TakesSidewaysWheel);
                    break;
            }
        }
    }

    private void Edit(Action<TextField> edit)
    {
        if (FocusedField is not { } field)
            return;
        try
        {
            edit(field);
        }
        catch (Exception error)
        {
            _game.Log.Error($"{field} threw while handling text input.", error);
        }
    }

    private void Down(int id, Vector2 point)
    {
        if (FocusedField is { } focused && !IsUnder(focused.Object, point))
        {
            Edit(static field => field.Blur());
            // The end of the edit may have started a request, which disables input.
            if (!_isOn)
                return;
        }
        if (_game.Drawing.HitTest(point) is not { } target)
            return;

        var pointer = new PointerEvent { Id = id, Position = point, PressPosition = point, Pressed = target };
        Press press;
        if (id == 0)
        {
            PressBegan = !StopLists(target) && MayPress(target, point);
            Touched = WidgetAt(target);
            press = new Press(target, pointer, PressBegan ? Nearest<IPointerClick>(target) : null, Nearest<IDrag>(target))
            {
                Held = PressBegan ? Nearest<IPointerDown>(target) ?? Nearest<IPointerUp>(target) : null,
            };
        }
        else if (Nearest<IMultiTouch>(target) is { } listener)
        {
            press = new Press(target, pointer, Click: null, Drag: listener) { Held = listener };
        }
        else
        {
            return;
        }
        _presses.Add(press);
        Send<IPointerDown>(press.Held, pointer, static (listener, pointer) => listener.OnPointerDown(pointer));
    }

    /// <summary>Stops the lists that move under a touch. Returns whether that is all the touch does, unless it becomes a drag.</summary>
    private static bool StopLists(GameObject target)
    {
        var isAll = false;
        for (var list = target.InParents<ScrollView>(); list is not null; list = list.Object.Parent?.InParents<ScrollView>())
            isAll |= list.IsRunning && list.StopForTouch();
        return isAll;
    }

    private bool MayPress(GameObject? target, Vector2 point) => PressFilter?.Invoke(WidgetAt(target), point) ?? true;

    private static GameObject? WidgetAt(GameObject? target) => Nearest<IPointerClick>(target) ?? Nearest<IPointerDown>(target) ?? target;

    private void Move(Press press, Vector2 point)
    {
        var pointer = press.Pointer;
        pointer.Delta = point - pointer.Position;
        pointer.Position = point;

        var begins = press.Drag is not null && !press.IsDragging && Vector2.Distance(point, pointer.PressPosition) >= DragThreshold;
        // Starting to scroll a list releases the row under the finger.
        var releases = begins && press.Drag != press.Held;
        if (!press.HasLeft && press.Held is { } held && (releases || !IsUnder(held, point)))
        {
            press.HasLeft = true;
            Send<IPointerExit>(held, pointer, static (listener, pointer) => listener.OnPointerExit(pointer));
        }
        if (releases)
            Release(press);
        if (begins)
        {
            press.IsDragging = true;
            Send<IDragBegin>(press.Drag, pointer, static (listener, pointer) => listener.OnDragBegin(pointer));
        }
        if (press.IsDragging)
            Send<IDrag>(press.Drag, pointer, static (listener, pointer) => listener.OnDrag(pointer));
    }

    private void Up(Press press, Vector2 point)
    {
        if (point != press.Pointer.Position)
            Move(press, point);
        if (!_presses.Remove(press))
            return;
        Release(press);
        if (press.IsDragging)
            EndDrag(press);
        else if (press.Click is { } clicked && IsUnder(clicked, point))
            Send<IPointerClick>(clicked, press.Pointer, static (listener, pointer) => listener.OnPointerClick(pointer));
    }

    private void CancelAll()
    {
        while (_presses.Count > 0)
            Cancel(_presses[^1]);
    }

    private void Cancel(Press? press)
    {
        if (press is null)
            return;
        _presses.Remove(press);
        press.Pointer.IsCancelled = true;
        Release(press);
        if (press.IsDragging)
            EndDrag(press);
    }

    private void Release(Press press)
    {
        var held = press.Held;
        press.Held = null;
        Send<IPointerUp>(held, press.Pointer, static (listener, pointer) => listener.OnPointerUp(pointer));
    }

    private void EndDrag(Press press) =>
        Send<IDragEnd>(press.Drag, press.Pointer, static (listener, pointer) => listener.OnDragEnd(pointer));

    /// <summary>
    /// No swipe on a trackpad is quite straight, and most systems report its two directions separately. Only the main one counts.
    /// </summary>
    private bool IsMainDirection(in Input.Report report, bool isSideways)
    {
        var now = _game.Time.Real;
        _wheelTravel *= (float)Math.Exp((_wheelMovedAt - now) / SwipeMemory);
        _wheelMovedAt = now;
        _wheelTravel += (isSideways ? Vector2.UnitX : Vector2.UnitY) * MathF.Abs(report.Notches);
        return isSideways ? _wheelTravel.X > _wheelTravel.Y : _wheelTravel.Y >= _wheelTravel.X;
    }

    private void SendWheel(in Input.Report report, Predicate<IWheel> takes)
    {
        if (_game.Drawing.HitTest(report.Point) is not { } target)
            return;
        var pointer = new PointerEvent
        {
            Position = report.Point,
            PressPosition = report.Point,
            Pressed = target,
            WheelNotches = report.Notches,
        };
        Send<IWheel>(Nearest(target, takes), pointer, static (listener, pointer) => listener.OnWheel(pointer));
    }

    /// <summary>The object itself or its nearest ancestor that has a running component of type <typeparamref name="T"/>.</summary>
    private static GameObject? Nearest<T>(GameObject? target, Predicate<T>? matches = null)
        where T : class
    {
        for (; target is not null; target = target.Parent)
        {
            foreach (var component in target.Components)
            {
                if (component.IsRunning && component is T found && matches?.Invoke(found) != false)
                    return target;
            }
        }
        return null;
    }

    /// <summary>Whether the point hits this object or one of its descendants.</summary>
    private bool IsUnder(GameObject target, Vector2 point) => _game.Drawing.HitTest(point)?.IsWithin(target) == true;

    /// <summary>
    /// Sends an event to every listener on the object. A listener may destroy the others. Disabled listeners still receive
    /// cancellations.
    /// </summary>
    private void Send<T>(GameObject? target, PointerEvent pointer, Action<T, PointerEvent> send)
        where T : class
    {
        if (target is null)
            return;
        var outer = Handling;
        Handling = target;
        foreach (var component in target.Components.ToArray())
        {
            if (component is not T listener || component.IsDestroyed || !component.IsRunning && !pointer.IsCancelled)
                continue;
            try
            {
                send(listener, pointer);
            }
            catch (Exception error)
            {
                _game.Log.Error($"{component} threw while handling a touch.", error);
            }
        }
        Handling = outer;
    }

    private sealed record Press(GameObject Target, PointerEvent Pointer, GameObject? Click, GameObject? Drag)
    {
        /// <summary>The object that received the down event and has not yet received the up event.</summary>
        public GameObject? Held { get; set; }
        public bool IsDragging { get; set; }
        public bool HasLeft { get; set; }
    }
}
