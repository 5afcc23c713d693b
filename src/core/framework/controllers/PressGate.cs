using System.Numerics;

namespace Tessel;

/// <summary>
/// Ignores presses that the player cannot have meant for what they reach: the second click of a double-click must not press what the
/// first one has brought up. It applies to touches and to the back key.
/// </summary>
public sealed class PressGate
{
    /// <summary>Seconds within which a press at the same place belongs to the same series of clicks, and may be an accident.</summary>
    public const double LongestDoubleClick = 0.4;

    /// <summary>Seconds for which a screen or popup must have been in view, also when another has closed above it.</summary>
    private const double SecondsToSee = 0.25;

    /// <summary>How far the pointer may drift during such a series, in points.</summary>
    private const float SamePlace = 30;

    /// <summary>Seconds without a press before what has opened unasked takes one: the player was clicking on something else.</summary>
    private const double PauseBeforeUnasked = 1;

    /// <summary>Seconds after which it takes a press even so, or a player who clicks on impatiently would never get on.</summary>
    private const double LongestPause = 2;

    /// <summary>A widget that has sent a request is ignored for at most this many seconds.</summary>
    private const double LongestWaitForReply = 3;

    private readonly PrefabControllerActivator _screens;
    private IController? _front;
    private double _shownAt;
    private bool _isSeen;
    private double _pressedAt = double.NegativeInfinity;

    /// <summary>Where the latest press was, or null for the back key.</summary>
    private Vector2? _pressedPoint;

    /// <summary>The widget on which the latest series of clicks began.</summary>
    private GameObject? _meant;

    /// <summary>When that series first hit something else, or infinity.</summary>
    private double _strayedAt = double.PositiveInfinity;

    private GameObject? _sender;
    private double _sentAt;
    private GameObject? _pressedOnce;
    private double _pressedOnceAt = double.NegativeInfinity;

    internal PressGate(PrefabControllerActivator screens) => _screens = screens;

    private static double Now => Game.Current.Time.Real;

    /// <summary>
    /// Call when a request is sent. If a widget's press has led to it, further presses of that widget are ignored until the queue is at
    /// rest again.
    /// </summary>
    public void NoteRequest()
    {
        if (Game.Current.Events.Handling is { } sender)
            (_sender, _sentAt) = (sender, Now);
    }

    /// <summary>
    /// Call while handling a press whose repetition would take it back, or act on what it has just shown, such as the next page. The
    /// rest of a double or triple click on that widget is then ignored.
    /// </summary>
    public void IgnoreDoubleClick()
    {
        if (Game.Current.Events.Handling is { } widget)
            (_pressedOnce, _pressedOnceAt) = (widget, Game.Current.Input.WentDown ? Now : _pressedAt);
    }

    /// <summary>Whether a press counts in this frame.</summary>
    /// <param name="target">The touched widget, or null for the back key.</param>
    internal bool Accepts(GameObject? target, Vector2 point)
    {
        // While a screen is opening, only the loading overlay can ask for a tap, and there is nothing to go back from.
        if (!_screens.AcceptsInput || target?.InParents<Controller>() is { IsUsingControllStack: false })
            return true;
        NoteFront();
        return _isSeen
            && _front is not PopupController { IsClosing: true }
            && !IsAccident(target, point)
            && !(target == _pressedOnce && IsInSeries(target, point) && Now < _pressedOnceAt + 2 * LongestDoubleClick)
            && !(IsWaitingForReply && target == _sender);
    }

    /// <summary>Call once per frame, after the frame's touches and keys have been handled.</summary>
    internal void Update()
    {
        NoteFront();
        var input = Game.Current.Input;
        if (!input.WentDown && !input.BackWentDown)
            return;
        Vector2? point = input.WentDown ? input.Position : null;
        var touched = Game.Current.Events.Touched;
        if (!IsInSeries(touched, point) || Now >= StrayedUntil(touched))
            (_meant, _strayedAt) = (touched, double.PositiveInfinity);
        else if (point is null || touched != _meant)
            _strayedAt = Math.Min(_strayedAt, Now);
        (_pressedAt, _pressedPoint) = (Now, point);
    }

    /// <summary>
    /// Whether the press belongs to a series of clicks that began on another widget, as when the last page has no arrow. The back key
    /// leaves one screen per series. A player who goes on clicking there means it.
    /// </summary>
    private bool IsAccident(GameObject? target, Vector2 point) =>
        _front is not Orvane.Frameworks.Controller { IsTappedThrough: true }
        && (target is null ? IsInSeries(null, null) : IsInSeries(target, point) && target != _meant)
        && Now < StrayedUntil(target);

    /// <summary>When the clicks that have strayed begin to count for what they hit, or infinity.</summary>
    private double StrayedUntil(GameObject? target) =>
        IsIrreversible(target) ? double.PositiveInfinity : Math.Max(_strayedAt, _shownAt) + 2 * LongestGap(target);

    private bool IsIrreversible(GameObject? target) => _front is Orvane.Frameworks.Controller screen && screen.IsIrreversible(target);

    /// <param name="point">Null for the back key.</param>
    private bool IsInSeries(GameObject? target, Vector2? point) =>
        Now < _pressedAt + LongestGap(target)
        && (point is { } here && _pressedPoint is { } last ? Vector2.Distance(here, last) < SamePlace : point == _pressedPoint);

    /// <summary>Seconds between two clicks of one series.</summary>
    private double LongestGap(GameObject? target) =>
        IsIrreversible(target) || _front is Orvane.Frameworks.Controller { FollowsTaps: true } && Now < _shownAt + LongestPause
            ? PauseBeforeUnasked
            : LongestDoubleClick;

    private bool IsWaitingForReply =>
        _sender.IsAlive() && Orvane.Net.Instance.IsRequesting && Now < _sentAt + LongestWaitForReply;

    private void NoteFront()
    {
        var front = _screens.ControllerStack.Peek();
        if (front != _front || !_screens.AcceptsInput)
            (_front, _shownAt, _isSeen) = (front, Now, false);
        if (_isSeen)
            return;
        var screen = front as Orvane.Frameworks.Controller;
        var inView = Now - _shownAt;
        var isSurprise = screen is { parameter.isUnasked: true, WasSeen: false };
        var hasPaused = !isSurprise || Now >= _pressedAt + PauseBeforeUnasked || inView >= LongestPause;
        _isSeen = screen is { IsTappedThrough: true } || inView >= SecondsToSee && hasPaused;
        screen?.WasSeen |= _isSeen;
    }
}
