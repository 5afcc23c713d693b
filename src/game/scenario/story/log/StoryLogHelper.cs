namespace Orvane.Stories;

/// <summary>The scrolling log of all lines so far, the newest at the top.</summary>
public sealed class StoryLogHelper : Component
{
    private static readonly LiveInstance<StoryLogHelper> Live = new();

    private readonly GameObject _logs = null!;
    private readonly ScrollView _scrollRect = null!;

    public static StoryLogHelper Instance => Live.Value ?? throw new InvalidOperationException("No story is open.");

    public LogPanel? CurrentLogPanel { get; private set; }

    public void Initialize() => Live.Value = this;

    public LogPanel Create(StoryLine line, Action<LogPanel> onPress) => CurrentLogPanel = LogPanel.Create(_logs, line, onPress);

    /// <summary>
    /// Handles a press on a panel and returns whether it has read that panel's line. A press on a line that is being typed only completes
    /// the text, and one on an old line is passed on to the current line.
    /// </summary>
    public bool TryRead(LogPanel panel)
    {
        if (panel.IsCaptioning)
        {
            panel.ShowAll();
            return false;
        }
        if (panel.AlreadyRead)
        {
            TryReadCurrentLog();
            return false;
        }
        SoundFXHelper.Play("MessageTap");
        panel.SetReadState(true);
        _scrollRect.NormalizedPosition = 1;
        return true;
    }

    /// <summary>Presses the newest panel, unless it has been read.</summary>
    public void TryReadCurrentLog()
    {
        if (CurrentLogPanel is { AlreadyRead: false } panel)
            panel.OnPress();
    }
}
