namespace Orvane;

/// <summary>An effect that ends with its own object, in the frame after it has finished.</summary>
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
