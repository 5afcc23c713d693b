namespace Orvane.Battles;

/// <summary>A grade and its time limit.</summary>
public sealed class PauseStarPanel : Component
{
    private readonly Sprite _starOn = null!;
    private readonly Sprite _starOff = null!;

    private readonly Picture[] _stars = null!;
    private readonly Text _targetTime = null!;

    /// <param name="grade">0 for one star, 2 for three.</param>
    public void SetPauseStar(int grade, int seconds, bool isAchievable)
    {
        for (var i = 0; i < _stars.Length; i++)
        {
            _stars[i].Object.ActiveSelf = i <= grade;
            _stars[i].Sprite = isAchievable ? _starOn : _starOff;
        }
        _targetTime.Content = PausePopup.FormatTime(seconds);
    }
}
