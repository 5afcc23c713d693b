using Orvane.LoginBonuses;

namespace Orvane.StartDashLoginBonusPopups;

/// <summary>The sheet for new players. The tap opens a reward popup, and the close button appears when that has closed.</summary>
public sealed class StartDashLoginBonusPopup : LoginSheetPopup
{
    protected override void OnTapped()
    {
        if (Controller.parameter is StartDashLoginBonusPopupParameter { Today: { } today } sheet)
            CreateMessagePopup(today, sheet.name);
        else
            ActiveCloseBtn();
    }

    private static void CreateMessagePopup(LoginBonus today, string text) =>
        PopupController.Create<ResultRewardPopupController>(new ResultRewardPopupParameter
        {
            reward = new RewardData { type = today.rewardType, rewardId = today.rewardId, rewardValue = today.rewardCount },
            text = text,
        });
}
