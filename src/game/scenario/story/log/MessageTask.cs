namespace Orvane.Stories;

/// <summary>Puts a line into the log. The action that handles the panel's presses completes the task.</summary>
public sealed class MessageTask(StoryLine line, Action<LogPanel> onPress) : StoryTask
{
    public override void Execute()
    {
        var panel = StoryLogHelper.Instance.Create(line, onPress);
        panel.Task = this;
        panel.StartText();
    }
}
