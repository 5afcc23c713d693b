using Orvane.Assets;

namespace Orvane;

/// <summary>The screen that plays a story. It requires a <see cref="StoryParameter"/>.</summary>
public sealed class StoryController : AppController
{
    public static string PrefabName => "Story";

    /// <summary>
    /// Plays a world's first story if it is unread, and returns whether it did. Never does so from within a story: this screen cannot
    /// replace itself, and a story that has just ended counts as unread until the server has confirmed it.
    /// </summary>
    public static bool TryPlayFirstStory(StageForm? world, Action onComplete)
    {
        if (StoryPlayer.Instance is not null || world?.FindFirstStory() is not { } story || StoryData.Instance.IsRead(story))
            return false;
        Create<StoryController>(new StoryParameter { storyId = story.id, onComplete = onComplete });
        return true;
    }

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        Form.AddToRequest<StoryForm>(((StoryParameter)parameter!).storyId, Asset.DependencyMode.All);
        FlipbookReference.DrRezo.AddAssetToRequest();
        FlipbookReference.Rozi.AddAssetToRequest();
        SoundFXHelper.AddAssetToRequest("StoryPlayer");
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey() => GetRootObject<Stories.Story>()?.OnPressSkip();
}
