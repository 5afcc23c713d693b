using Orvane.LoginBonuses;

namespace Orvane.StartDashLoginBonusPopups;

/// <summary>The sheet for new players. The tap opens a reward popup, and the close button appears when that has closed.</summary>
public sealed class StartDashLoginBonusPopup : LoginSheetPopup
{
    protected override void OnTapped()
    {
        if (Controller.parameter is not StartDashLoginBonusPopupParameter { Today: { } today } sheet)
        {
            ActiveCloseBtn();
            return;
        }
        PopupController.Create<ResultRewardPopupController>(new ResultRewardPopupParameter
        {
            reward = new RewardData { type = today.rewardType, rewardId = today.rewardId, rewardValue = today.rewardCount },
            text = sheet.name,
        });
    }
}
