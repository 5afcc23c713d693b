namespace Orvane.Commons;

/// <summary>The component of kit/story_button: its badge counts the stories that are released and unread.</summary>
public sealed class StoryButton : Component
{
    private readonly GameObject _badge = null!;
    private readonly Text _badgeText = null!;
    private Action? _onPress;

    /// <summary>An empty list hides the button.</summary>
    public void Set(IReadOnlyCollection<StoryForm> stories, Action? onPress)
    {
        Object.ActiveSelf = stories.Count > 0;
        UIHelper.SetBadge(_badge, _badgeText, StoryData.Instance.GetUnreadCount(stories));
        _onPress = onPress;
    }

    public void OnPress() => _onPress?.Invoke();
}
