using Orvane.Stories;

namespace Orvane.StoryActions;

/// <summary>An action that shows a line and waits until the player has read it.</summary>
public interface IMessage
{
    string DebugMessage { get; }

    void OnClickPanel(LogPanel panel);
}

/// <summary>A line with stage instructions. Reading the line cuts their walks and animations short.</summary>
public abstract class CommonMessageBase : MotionManipulatableAction, IMessage
{
    private readonly string _speaker = "";
    private readonly string _message = "";
    private readonly WindowType _windowType;
    private readonly LogPanelType _logPanelType;
    private readonly AudioClipContainer _cv = new();

    public string DebugMessage => $"{_speaker}「{_message}」";

    public void OnClickPanel(LogPanel panel)
    {
        if (!StoryLogHelper.Instance.TryRead(panel))
            return;
        panel.Task?.Complete();
        Cancel();
    }

    protected override void Execute()
    {
        ExecuteMessageTask(CreateMessageTask());
        ExecuteMotionEventTasks();
    }

    protected override void RegistMotionEventTask(MotionEventTask task) =>
        task.Regist(AddTask(), StorySSHelper.Instance.CancelMotionEvent(task));

    protected override void Cancel()
    {
        foreach (var task in _motionEventTasks)
            task.Cancel();
    }

    private MessageTask CreateMessageTask() => new(new StoryLine(_speaker, _message, _cv.Asset, _windowType, _logPanelType), OnClickPanel);

    private void ExecuteMessageTask(MessageTask task)
    {
        task.Regist(AddTask(), onCancel: null);
        task.Execute();
    }
}

// These kinds only label a record. The window always comes from its _windowType.
public sealed class CommonMessage : CommonMessageBase;

public sealed class LeftMessage : CommonMessageBase;

public sealed class RightMessage : CommonMessageBase;

public sealed class JaggedMessage : CommonMessageBase;

public sealed class MonologueMessage : CommonMessageBase;

public sealed class EnemyMessage : CommonMessageBase;

/// <summary>A line with a sound and a shake. The story waits for the shake even if the line is read earlier.</summary>
public sealed class MessageWithExplosion : CommonMessageBase
{
    private readonly AudioClipContainer _se = new();

    protected override void Execute()
    {
        PlaySE.Play(_se);
        StoryEffectHelper.Instance.Shake(x: 0.5f, y: 0.5f, seconds: 1, AddTask());
        base.Execute();
    }
}

/// <summary>A line without stage instructions.</summary>
public sealed class Message : WaitingForCompletionAction, IMessage
{
    private readonly string _speaker = "";
    private readonly string _message = "";
    private readonly WindowType _windowType;
    private readonly LogPanelType _logPanelType;
    private readonly AudioClipContainer _cv = new();

    public string DebugMessage => $"{_speaker}「{_message}」";

    public void OnClickPanel(LogPanel panel)
    {
        if (StoryLogHelper.Instance.TryRead(panel))
            OnComplete();
    }

    protected override void Execute(Action completion) =>
        StoryLogHelper.Instance.Create(new StoryLine(_speaker, _message, _cv.Asset, _windowType, _logPanelType), OnClickPanel).StartText();
}
