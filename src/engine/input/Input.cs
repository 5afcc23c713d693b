using System.Numerics;

namespace Orvane.Engine;

/// <summary>
/// The raw touch, mouse and keyboard state of the current frame. The left mouse button is touch 0. The host reports events and
/// the game reads them, even while the event system is disabled.
/// </summary>
public sealed class Input
{
    /// <summary>The key name that hosts report for the platform's paste shortcut.</summary>
    public const string PasteKey = "Paste";

    private const char EmojiJoiner = '\u200D';

    private readonly List<Report> _reports = [];
    private readonly List<Report> _thisFrame = [];
    private readonly Dictionary<int, Vector2> _touches = [];
    private readonly HashSet<string> _keysDown = [];

    public int TouchCount => _touches.Count;

    /// <summary>The current or last position of the first touch, in screen points.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Whether the first touch began in this frame.</summary>
    public bool WentDown { get; private set; }
    public bool IsHeld { get; private set; }
    public bool WentUp { get; private set; }

    public bool AnyKeyWentDown => _keysDown.Count > 0 || WentDown;

    /// <summary>The device's back key; Escape on a keyboard.</summary>
    public bool BackWentDown => KeyWentDown("Escape");

    internal IReadOnlyList<Report> Reports => _thisFrame;

    public bool KeyWentDown(string key) => _keysDown.Contains(key);

    /// <summary>Reports the start of a touch. A touch that starts outside the screen is ignored, but one may move outside later.</summary>
    public void Down(int id, Vector2 point)
    {
        if (Screen.Contains(point))
            _reports.Add(new Report(ReportKind.Down, id, point));
    }

    public void Move(int id, Vector2 point) => _reports.Add(new Report(ReportKind.Move, id, point));
    public void Up(int id, Vector2 point) => _reports.Add(new Report(ReportKind.Up, id, point));
    public void KeyDown(string key) => _reports.Add(new Report(ReportKind.Key, Key: key));

    /// <summary>Reports the auto-repeat of a held key. Only text fields receive it.</summary>
    public void KeyRepeat(string key) => _reports.Add(new Report(ReportKind.KeyRepeat, Key: key));

    /// <summary>
    /// Reports typed text, or the result of a composition. Windows can send a joined emoji in parts, with key presses in between; a text
    /// field receives it whole.
    /// </summary>
    public void Type(string text)
    {
        var last = _reports.FindLastIndex(report => report.Kind == ReportKind.Text);
        if (last >= 0 && (text.StartsWith(EmojiJoiner) || _reports[last].Text.EndsWith(EmojiJoiner)))
            _reports[last] = _reports[last] with { Text = _reports[last].Text + text };
        else
            _reports.Add(new Report(ReportKind.Text, Text: text));
    }

    /// <summary>Reports the input method's unfinished text. An empty string ends the composition.</summary>
    public void Compose(string text) => _reports.Add(new Report(ReportKind.Composition, Text: text));

    /// <summary>Reports a movement of the mouse wheel, or of two fingers on a trackpad.</summary>
    /// <param name="notches">See <see cref="PointerEvent.WheelNotches"/>. A trackpad sends fractions.</param>
    /// <param name="isSideways">Whether it was moved to the left or right.</param>
    public void Wheel(Vector2 point, float notches, bool isSideways = false) =>
        _reports.Add(new Report(isSideways ? ReportKind.SidewaysWheel : ReportKind.Wheel, Point: point, Notches: notches));

    /// <summary>
    /// Reports that another window has taken over the mouse and keyboard. Touches end without a release, and an unfinished composition is
    /// committed as it stands.
    /// </summary>
    public void LoseFocus() => _reports.Add(new Report(ReportKind.FocusLost));

    /// <summary>Hides a key press from the rest of the frame.</summary>
    internal void ConsumeKey(string key) => _keysDown.Remove(key);

    internal void BeginFrame()
    {
        _thisFrame.Clear();
        _keysDown.Clear();
        WentDown = WentUp = false;
        foreach (var report in _reports)
        {
            if (report.Kind is ReportKind.Move or ReportKind.Up && !_touches.ContainsKey(report.Id))
                continue;
            _thisFrame.Add(report);
            Apply(report);
        }
        _reports.Clear();
    }

    private void Apply(Report report)
    {
        switch (report.Kind)
        {
            case ReportKind.Key:
                _keysDown.Add(report.Key);
                return;
            case ReportKind.Wheel or ReportKind.SidewaysWheel or ReportKind.KeyRepeat or ReportKind.Text or ReportKind.Composition:
                return;
            case ReportKind.FocusLost:
                _touches.Clear();
                IsHeld = false;
                return;
            case ReportKind.Up:
                _touches.Remove(report.Id);
                break;
            default:
                _touches[report.Id] = report.Point;
                break;
        }
        if (report.Id != 0)
            return;

        Position = report.Point;
        WentDown |= report.Kind == ReportKind.Down;
        WentUp |= report.Kind == ReportKind.Up;
        IsHeld = report.Kind != ReportKind.Up;
    }

    internal enum ReportKind
    {
        Down,
        Move,
        Up,
        FocusLost,
        Key,
        KeyRepeat,
        Text,
        Composition,
        Wheel,
        SidewaysWheel,
    }

    internal readonly record struct Report(
        ReportKind Kind, int Id = 0, Vector2 Point = default, string Key = "", float Notches = 0, string Text = "");
}
