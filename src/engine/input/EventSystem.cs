using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// Turns touches into events of widgets. One finger at a time: the first one. Only components that ask for it hear of a second.
/// </summary>
public sealed class EventSystem
{
    /// <summary>A finger that moves less than this, in points, still taps.</summary>
    private const float DragThreshold = 10;

    private readonly Game _game;
    private readonly List<Press> _presses = [];
    private bool _isOn = true;

    internal EventSystem(Game game) => _game = game;

    /// <summary>Off means that nothing reaches the widgets; presses and drags that are under way are cancelled.</summary>
    public bool IsOn
    {
        get => _isOn;
        set
        {
            _isOn = value;
            if (!value)
                CancelAll();
        }
    }

    internal void Deliver()
    {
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
                case Input.ReportKind.Wheel:
                    Turn(report.Point, report.Turn);
                    break;
            }
        }
    }

    private void Down(int id, Vector2 point)
    {
        if (_game.Drawing.HitTest(point) is not { } target)
            return;

        var pointer = new PointerEvent { Id = id, Position = point, PressPosition = point, Pressed = target };
        Press press;
        if (id == 0)
        {
            press = new Press(target, pointer, Nearest<IPointerClick>(target), Nearest<IDrag>(target))
            {
                Held = Nearest<IPointerDown>(target) ?? Nearest<IPointerUp>(target),
            };
        }
        else if (Nearest<IEveryFinger>(target) is { } listener)
        {
            press = new Press(target, pointer, Click: null, Drag: listener) { Held = listener };
        }
        else
        {
            return;
        }
        _presses.Add(press);
        Tell<IPointerDown>(press.Held, pointer, static (listener, pointer) => listener.OnPointerDown(pointer));
    }

    private void Move(Press press, Vector2 point)
    {
        var pointer = press.Pointer;
        pointer.Delta = point - pointer.Position;
        pointer.Position = point;

        var begins = press.Drag is not null && !press.IsDragging && Vector2.Distance(point, pointer.PressPosition) >= DragThreshold;
        // Who starts to scroll a list no longer holds the row under the finger.
        var letsGo = begins && press.Drag != press.Held;
        if (!press.HasLeft && press.Held is { } held && (letsGo || !IsUnder(held, point)))
        {
            press.HasLeft = true;
            Tell<IPointerExit>(held, pointer, static (listener, pointer) => listener.OnPointerExit(pointer));
        }
        if (letsGo)
            LetGo(press);
        if (begins)
        {
            press.IsDragging = true;
            Tell<IDragBegin>(press.Drag, pointer, static (listener, pointer) => listener.OnDragBegin(pointer));
        }
        if (press.IsDragging)
            Tell<IDrag>(press.Drag, pointer, static (listener, pointer) => listener.OnDrag(pointer));
    }

    private void Up(Press press, Vector2 point)
    {
        if (point != press.Pointer.Position)
            Move(press, point);
        if (!_presses.Remove(press))
            return;
        LetGo(press);
        if (press.IsDragging)
            EndDrag(press);
        else if (press.Click is { } clicked && IsUnder(clicked, point))
            Tell<IPointerClick>(clicked, press.Pointer, static (listener, pointer) => listener.OnPointerClick(pointer));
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
        LetGo(press);
        if (press.IsDragging)
            EndDrag(press);
    }

    private void LetGo(Press press)
    {
        var held = press.Held;
        press.Held = null;
        Tell<IPointerUp>(held, press.Pointer, static (listener, pointer) => listener.OnPointerUp(pointer));
    }

    private void EndDrag(Press press) =>
        Tell<IDragEnd>(press.Drag, press.Pointer, static (listener, pointer) => listener.OnDragEnd(pointer));

    private void Turn(Vector2 point, float turn)
    {
        if (_game.Drawing.HitTest(point) is not { } target)
            return;
        var pointer = new PointerEvent { Position = point, PressPosition = point, Pressed = target, Turn = turn };
        Tell<IWheel>(Nearest<IWheel>(target), pointer, static (listener, pointer) => listener.OnWheel(pointer));
    }

    /// <summary>The object itself, or the nearest one above it, that has somebody who listens.</summary>
    private static GameObject? Nearest<T>(GameObject? target)
        where T : class
    {
        for (; target is not null; target = target.Parent)
        {
            foreach (var component in target.Components)
            {
                if (component.IsRunning && component is T)
                    return target;
            }
        }
        return null;
    }

    /// <summary>Whether the finger is on this object or on something below it.</summary>
    private bool IsUnder(GameObject target, Vector2 point) => _game.Drawing.HitTest(point)?.IsWithin(target) == true;

    /// <summary>
    /// Tells everybody on the object who listens. Each may do away with the others. Who was switched off still hears that it is over.
    /// </summary>
    private void Tell<T>(GameObject? target, PointerEvent pointer, Action<T, PointerEvent> tell)
        where T : class
    {
        if (target is null)
            return;
        foreach (var component in target.Components.ToArray())
        {
            if (component is not T listener || component.IsDestroyed || !component.IsRunning && !pointer.IsCancelled)
                continue;
            try
            {
                tell(listener, pointer);
            }
            catch (Exception error)
            {
                _game.Log.Error($"{component} failed to answer a touch.", error);
            }
        }
    }

    private sealed record Press(GameObject Target, PointerEvent Pointer, GameObject? Click, GameObject? Drag)
    {
        /// <summary>Who got the beginning of the touch and has not heard of its end yet.</summary>
        public GameObject? Held { get; set; }
        public bool IsDragging { get; set; }
        public bool HasLeft { get; set; }
    }
}
