/*
 * Fills one list row from a story form and, when pressed, passes itself to the callback that Set
 * stored for a released story.
 */
namespace Orvane.StorySelects;

/// <summary>A row of the story list. A locked one keeps its template's tint and ignores presses.</summary>
public sealed class StoryPanel : Component
{
    private readonly Text _title = null!;
    private readonly Text _condition = null!;
    private readonly GameObject _locked = null!;
    private readonly GameObject _released = null!;
    private readonly Picture _bg = null!;
    private readonly GameObject _newBadge = null!;
    private Action<StoryPanel>? _onPress;

    /// <summary>
    /// The press callback receives only the panel, so it reads the chosen story from here.
    /// </summary>
    public StoryForm Story { get; private set; } = null!;

    public void Set(StoryForm story, Action<StoryPanel> onPress)
    {
        var isReleased = story.IsRelease();
        Story = story;
        _title.Content = story.Title;
        _condition.Content = story.Condition;
        _locked.ActiveSelf = !isReleased;
        _released.ActiveSelf = isReleased;
        // Both conditions must hold: a locked story shows no badge, even though it is unread.
        _newBadge.ActiveSelf = isReleased && !StoryData.Instance.IsRead(story);
        if (!isReleased)
            return;
        _bg.Color = Color.White;
        _onPress = onPress;
    }

    /// <summary>
    /// The callback is still null on a row that has only been set with a locked story.
    /// </summary>
    private void OnPressPanel() => _onPress?.Invoke(this);
}
