using System.Numerics;

namespace Tessel;

/// <summary>
/// Ignores presses that the player cannot have meant for what they reach: the second click of a double-click must not press what the
/// first one has brought up. It applies to touches and to the back key.
/// </summary>
public sealed class PressGate
{
    /// <summary>Seconds for which a screen or popup must have been in view, also when another has closed above it.</summary>
    private const double SecondsToSee = 0.3;

    /// <summary>Seconds without a press that end a series of clicks. The series that has opened a screen must not go on there.</summary>
    private const double PauseBetweenClicks = 0.4;

    /// <summary>The same for what has opened unasked, while the player was clicking on something else.</summary>
    private const double PauseBeforeUnasked = 1;

    /// <summary>A widget that has sent a request is ignored for at most this many seconds.</summary>
    private const double LongestWaitForReply = 3;

    private readonly PrefabControllerActivator _screens;
    private IController? _front;
    private double _shownAt;
    private double _pressedAt = double.NegativeInfinity;
    private Vector2 _pressedPoint;
    private bool _isReady;
    private GameObject? _sender;
    private double _sentAt;

    internal PressGate(PrefabControllerActivator screens) => _screens = screens;

    private static double Now => Game.Current.Time.Real;

    /// <summary>Whether the front screen or popup takes a press in this frame.</summary>
    public bool IsOpen
    {
        get
        {
            NoteFront();
            return _isReady && _front is not PopupController { IsClosing: true };
        }
    }

    /// <summary>
    /// Call when a request is sent. If a widget's press has led to it, further presses of that widget are ignored until the queue is at
    /// rest again.
    /// </summary>
    public void NoteRequest()
    {
        if (Game.Current.Events.Handling is { } sender)
            (_sender, _sentAt) = (sender, Now);
    }

    /// <param name="target">The touched widget, or null for the back key.</param>
    internal bool Accepts(GameObject? target, Vector2 point)
    {
        // While a screen is opening, only the loading overlay can ask for a tap, and there is nothing to go back from.
        if (!_screens.AcceptsInput || target?.InParents<Controller>() is { IsUsingControllStack: false })
            return true;
        return IsOpen && (target is null || !IsReplaced(target, point) && !(IsWaitingForReply && target == _sender));
    }

    /// <summary>Call once per frame, after the frame's touches have been delivered.</summary>
    internal void Update()
    {
        NoteFront();
        var input = Game.Current.Input;
        if (input.WentDown || input.BackWentDown)
            (_pressedAt, _pressedPoint) = (Now, input.Position);
    }

    /// <summary>
    /// Whether the widget has come to lie under a series of clicks that was meant for another, as when the last page has no arrow.
    /// </summary>
    private bool IsReplaced(GameObject target, Vector2 point) =>
        _front is not Orvane.Frameworks.Controller { IsTappedThrough: true }
        && Now < _pressedAt + PauseBetweenClicks
        && Vector2.Distance(point, _pressedPoint) < EventSystem.DragThreshold
        && Game.Current.Events.LastPressed != target;

    private bool IsWaitingForReply =>
        _sender.IsAlive() && Orvane.Net.Instance.IsRequesting && Now < _sentAt + LongestWaitForReply;

    private void NoteFront()
    {
        var front = _screens.ControllerStack.Peek();
        if (front != _front || !_screens.AcceptsInput)
            (_front, _shownAt, _isReady) = (front, Now, false);
        if (_isReady)
            return;
        var screen = front as Orvane.Frameworks.Controller;
        var pause = screen?.parameter is { isUnasked: true } ? PauseBeforeUnasked : PauseBetweenClicks;
        _isReady = screen is { IsTappedThrough: true } || Now >= _shownAt + SecondsToSee && Now >= _pressedAt + pause;
    }
}
