namespace Orvane;

/// <summary>An effect that destroys its object in the frame after it finishes.</summary>
public abstract class TweenEffect : Component
{
    public bool IsFinished { get; private set; }

    public virtual void OnUpdate(float value) { }

    public virtual void OnComplete(Action? completion) => completion?.Invoke();

    public virtual void Finish() => IsFinished = true;

    protected override void OnFrame()
    {
        if (IsFinished)
            Object.Destroy();
    }
}
