/*
 * Set shows a reward with its condition and state, or hides its icon behind the secret mark and
 * "???" when the content is null. Highlight comes after Set and swaps the background sprite, which
 * Set leaves alone.
 */
namespace Orvane.Commons;

/// <summary>One reward in an event's reward list, with its condition and state.</summary>
public sealed class EventRewardRow : Component
{
    private readonly RewardIcon _icon = null!;
    private readonly GameObject _secret = null!;
    private readonly Text _rewardName = null!;
    private readonly Text _condition = null!;
    private readonly GameObject _completedCover = null!;
    private readonly GameObject _nextIcon = null!;
    private readonly Sprite _activeBackground = null!;
    private readonly Color _completedTint;

    private Picture Background => Object.Get<Picture>()!;

    /// <param name="content">Null conceals the reward.</param>
    public void Set(Content? content, string condition = "", bool isEarned = false, string namePrefix = "")
    {
        _icon.Object.ActiveSelf = content is not null;
        _secret.ActiveSelf = content is null;
        if (content is not null)
            _icon.Set(content);
        _rewardName.Content = namePrefix + (content?.DisplayName ?? "???");
        _condition.Content = condition;
        // Without a condition the text object is switched off, which is the default for callers
        // that pass none.
        _condition.Object.ActiveSelf = condition.Length > 0;
        // A concealed reward gets no cover even if it is earned. The tint follows the cover, so
        // such a row stays white.
        _completedCover.ActiveSelf = isEarned && content is not null;
        Background.Color = _completedCover.ActiveSelf ? _completedTint : Color.White;
    }

    /// <summary>Highlights a reward that the player is working towards.</summary>
    public void Highlight(bool isNext)
    {
        Background.Sprite = _activeBackground;
        _nextIcon.ActiveSelf = isNext;
    }
}
