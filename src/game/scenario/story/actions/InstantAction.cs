namespace Orvane.StoryActions;

/// <summary>An action that does not wait for its effect: the story goes on in the next frame.</summary>
public abstract class InstantAction : StoryActionForm
{
    public sealed override IEnumerator<Wait> ExecuteRoutine()
    {
        Execute();
        yield return Wait.Frame;
    }

    protected abstract void Execute();
}
