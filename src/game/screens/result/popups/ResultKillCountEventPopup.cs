/*
 * Shows the icon and name of the reward that the parameter carries, which must not be null by the
 * time WillAppear runs.
 */
namespace Orvane.ResultKillCountEventPopups;

public sealed class ResultKillCountEventPopup : RootObject
{
    private readonly RewardIcon _icon = null!;
    private readonly Text _reward = null!;
    private readonly Text _message = null!;

    public override void WillAppear(ControllerParameter? parameter, Completion completion)
    {
        var reward = ((ResultKillCountEventPopupParameter)parameter!).reward;
        var content = reward.GetContent();
        _icon.Set(content);
        _reward.Content = $"「{content.DisplayName}」をGET!";
        // The count is the number of kills reached, not the amount of the reward.
        _message.Content = $"{reward.count}体撃破達成!";
        base.WillAppear(parameter, completion);
    }
}
