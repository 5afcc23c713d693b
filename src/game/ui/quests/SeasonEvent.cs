/*
 * Recognises April 1 by the server's clock, and on that day adds the April Fools' story to the
 * asset request.
 */
namespace Orvane.Commons;

/// <summary>Date checks for seasonal events.</summary>
public static class SeasonEvent
{
    public const int AprilFoolStoryId = 3;

    public static bool IsAprilFool() => ServerTime.Now is { Month: 4, Day: 1 };

    /// <summary>
    /// A story without a record counts as unread.
    /// </summary>
    public static bool IsUnreadAprilStory() =>
        StoryData.Instance.Stories.Find(AprilFoolStoryId) is not { State: not StoryStateType.Unread };

    public static void AddToRequestAtHome()
    {
        if (IsAprilFool())
            Assets.Form.AddToRequest<StoryForm>(AprilFoolStoryId, Asset.DependencyMode.None);
    }
}
