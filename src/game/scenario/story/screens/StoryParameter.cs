namespace Orvane;

public sealed class StoryParameter : ControllerParameter
{
    public int storyId;

    /// <summary>Called once, when the story has ended or was skipped. It must open the next screen.</summary>
    public Action? onComplete;
}
