namespace Orvane.Stories;

/// <summary>Also the index into the story screen's "Windows" sprites.</summary>
public enum WindowType
{
    Monologue = 0,
    Left = 1,
    Right = 2,
    Jagged = 3,
    Enemy = 4,
}

/// <summary>The index into the story screen's "LogPanel" templates.</summary>
public enum LogPanelType
{
    Normal = 0,
}

public sealed record StoryLine(string Speaker, string Message, AudioClip? Voice, WindowType WindowType, LogPanelType LogPanelType)
{
    public bool HasSpeaker => WindowType != WindowType.Monologue;
}
