/*
 * Binds a partner's reward to a row and keeps it, so that the button can later choose which
 * address to open.
 */
using Orvane.Stages;

namespace Orvane.ChallengeCollaboPopups;

/// <summary>The row of a partner's reward. Its button opens the partner's address once the player has the points.</summary>
public sealed class ChallengeCollaboContent : Component
{
    private readonly Picture _bg = null!;
    private readonly Sprite _rareBackground = null!;
    private readonly Text _defeatText = null!;
    private readonly Text _bonusText = null!;
    private readonly Picture _icon = null!;
    private readonly Button _receiveButton = null!;

    private CollaboReward _reward = null!;

    public void Set(int points, CollaboReward reward)
    {
        _reward = reward;
        // An ordinary reward keeps the background that the row already has.
        if (reward.isRare)
            _bg.Sprite = _rareBackground;
        UIHelper.SetSprite(_icon, reward.rewardImage.Asset);
        _bonusText.Content = reward.rewardText;
        _defeatText.Content = $"討伐   {reward.point}pt";
        // The threshold is inclusive: a reward at 100 points can be received with exactly 100.
        _receiveButton.IsInteractable = points >= reward.point;
    }

    /// <summary>
    /// Opens the partner's app through its scheme if it is installed, and its store page otherwise.
    /// </summary>
    private void OnPressReceiveButton() =>
        AddressOpener.Open(NativeUtils.CheckInstalled(_reward.androidPackageName) ? _reward.androidUrlScheme : _reward.androidStoreUrl);
}
