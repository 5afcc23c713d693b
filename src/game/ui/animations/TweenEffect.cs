namespace Orvane;

/// <summary>An effect that destroys its object in the frame after it finishes.</summary>
public abstract class TweenEffect : Component
{
    private bool isFinished;

    public virtual void OnUpdate(float value) { }

    public virtual void OnComplete(Action? completion) => completion?.Invoke();

    public virtual void Finish() => isFinished = true;

    protected override void OnFrame()
    {
        if (isFinished)
            Object.Destroy();
    }
}
