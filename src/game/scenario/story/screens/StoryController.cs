using Orvane.Assets;

namespace Orvane;

/// <summary>The screen that plays a story. It requires a <see cref="StoryParameter"/>.</summary>
public sealed class StoryController : AppController
{
    public static string PrefabName => "Story";

    public override bool IsTappedThrough => true;

    protected override bool IsOneWay => true;

    /// <summary>
    /// Plays a world's first story if it is unread, and returns whether it did. It may follow the previous world's last story, but
    /// not itself: a story that has just ended counts as unread until the server has confirmed it.
    /// </summary>
    public static bool TryPlayFirstStory(StageForm? world, Action onComplete)
    {
        if (world?.FindFirstStory() is not { } story || StoryData.Instance.IsRead(story) || StoryPlayer.Instance?.StoryId == story.id)
            return false;
        CreateAnew(PrefabName, new StoryParameter { storyId = story.id, onComplete = onComplete, isUnasked = true });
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

    /// <summary>
    /// Skips the story, unless it has opened unasked: then the key may be meant for what the player has just left, and a skipped story
    /// counts as read. The skip button always works.
    /// </summary>
    public override void OnBackKey()
    {
        if (parameter is not { isUnasked: true })
            GetRootObject<Stories.Story>()?.OnPressSkip();
    }
}
