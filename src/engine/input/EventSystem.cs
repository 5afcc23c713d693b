using System.Numerics;

namespace Orvane.Engine;

/// <summary>Turns touches into events of widgets. One finger at a time: the first one.</summary>
public sealed class EventSystem
{
    /// <summary>A finger that moves less than this, in points, still taps.</summary>
    private const float DragThreshold = 10;

    private readonly Game _game;
    private Press? _press;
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
                Cancel();
        }
    }

    internal void Deliver()
    {
        if (_press is { Target: var target } && !target.IsAlive() || _press is { Target.IsActive: false })
            Cancel();

        foreach (var report in _game.Input.Reports)
        {
            if (report.Id != 0 || !_isOn)
                continue;
            switch (report.Kind)
            {
                case Input.ReportKind.Down:
                    Down(report.Point);
                    break;
                case Input.ReportKind.Move:
                    Move(report.Point);
                    break;
                case Input.ReportKind.Up:
                    Up(report.Point);
                    break;
            }
        }
    }

    private static T? Listener<T>(GameObject? target)
        where T : class
    {
        for (; target is not null; target = target.Parent)
        {
            foreach (var component in target.Components)
            {
                if (component.IsRunning && component is T listener)
                    return listener;
            }
        }
        return null;
    }

    private void Down(Vector2 point)
    {
        Cancel();
        if (_game.Drawing.HitTest(point) is not { } target)
            return;

        var pointer = new PointerEvent { Position = point, PressPosition = point, Pressed = target };
        _press = new Press(target, pointer, Listener<IPointerClick>(target), Listener<IPointerUp>(target), Listener<IDrag>(target));
        Tell(Listener<IPointerDown>(target), listener => listener.OnPointerDown(pointer));
    }

    private void Move(Vector2 point)
    {
        if (_press is not { } press)
            return;
        press.Pointer.Delta = point - press.Pointer.Position;
        press.Pointer.Position = point;

        var begins = press.Drag is not null && !press.IsDragging
            && Vector2.Distance(point, press.Pointer.PressPosition) >= DragThreshold;
        if (!press.HasLeft && press.Click is Component clicked && (begins || !IsUnder(clicked.Object, point)))
        {
            press.HasLeft = true;
            Tell(clicked as IPointerExit, listener => listener.OnPointerExit(press.Pointer));
        }
        if (begins)
        {
            press.IsDragging = true;
            Tell(press.Drag as IDragBegin, listener => listener.OnDragBegin(press.Pointer));
        }
        if (press.IsDragging)
            Tell(press.Drag, listener => listener.OnDrag(press.Pointer));
    }

    private void Up(Vector2 point)
    {
        Move(point);
        if (_press is not { } press)
            return;
        _press = null;
        Release(press);
        if (!press.IsDragging && press.Click is Component clicked && clicked.IsRunning && IsUnder(clicked.Object, point))
            Tell(press.Click, listener => listener.OnPointerClick(press.Pointer));
    }

    private void Cancel()
    {
        if (_press is not { } press)
            return;
        _press = null;
        press.Pointer.IsCancelled = true;
        Release(press);
    }

    private void Release(Press press)
    {
        Tell(press.Up, listener => listener.OnPointerUp(press.Pointer));
        if (press.IsDragging)
            Tell(press.Drag as IDragEnd, listener => listener.OnDragEnd(press.Pointer));
    }

    /// <summary>Whether the finger is on this object or on something below it.</summary>
    private bool IsUnder(GameObject target, Vector2 point)
    {
        for (var hit = _game.Drawing.HitTest(point); hit is not null; hit = hit.Parent)
        {
            if (hit == target)
                return true;
        }
        return false;
    }

    private void Tell<T>(T? listener, Action<T> tell)
        where T : class
    {
        if (listener is not Component component || component.IsDestroyed)
            return;
        try
        {
            tell(listener);
        }
        catch (Exception error)
        {
            _game.Log.Error($"{component} failed to answer a touch.", error);
        }
    }

    private sealed record Press(GameObject Target, PointerEvent Pointer, IPointerClick? Click, IPointerUp? Up, IDrag? Drag)
    {
        public bool IsDragging { get; set; }
        public bool HasLeft { get; set; }
    }
}
