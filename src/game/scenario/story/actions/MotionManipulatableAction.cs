using Orvane.Stories;

namespace Orvane.StoryActions;

/// <summary>An action that runs a list of stage instructions side by side.</summary>
public abstract class MotionManipulatableAction : CommonAction
{
    protected readonly MotionEventTask[] _motionEventTasks = [];

    protected void ExecuteMotionEventTasks()
    {
        foreach (var task in _motionEventTasks)
            ExecuteMotionEventTask(task);
    }

    protected void ExecuteMotionEventTask(MotionEventTask task)
    {
        RegistMotionEventTask(task);
        task.Execute();
    }

    protected virtual void RegistMotionEventTask(MotionEventTask task) => task.Regist(AddTask(), onCancel: null);
}

public sealed class OperatePluralMotions : MotionManipulatableAction
{
    protected override void Execute() => ExecuteMotionEventTasks();
}
