/*
 * Asks for the player's age, saves the answer and leads on to the shop. Press stores the chosen
 * group first, since the shop sends it with its request for the diamond packs. Adults go straight
 * to OpenShop. The two younger groups must first confirm a parent's permission, and a refusal ends
 * in a message whose OK button closes this popup.
 */
namespace Orvane.AgeVerificationPopups;

/// <summary>The age question that precedes every visit to the shop. Minors are also asked for a parent's permission.</summary>
public sealed class AgeVerificationPopup : RootObject
{
    private const string AgeVerificationTitle = "未成年購入確認";

    private void OnPressUnder16() => Press(AgeVerification.Under16);
    private void OnPressBetween16And19() => Press(AgeVerification.Between16And19);
    private void OnPressOver20() => Press(AgeVerification.Over20);

    private void Press(AgeVerification age)
    {
        GameData.Instance.AgeVerification = age;
        GameData.Instance.Save();
        if (age == AgeVerification.Over20)
            OpenShop();
        else
            PopupAgeVerification();
    }

    private void OpenShop()
    {
        // Read before the shop is created, so the callback does not depend on this popup's
        // controller. A parameter that is missing or of another type counts as false.
        var leavesRoom = Controller.parameter is AgeVerificationParameter { LeavesRoom: true };
        Frameworks.Controller.Create<ShopController>(completed: (_, _) =>
        {
            // The room is left only once the shop's creation has completed. There may be no
            // manager, in which case nothing happens.
            if (leavesRoom)
                NetplayManager.Instance?.Disconnect();
        });
    }

    private void PopupAgeVerification() => PopupComfirmingPermission(onYes: OpenShop, onNo: PopupDisallowed);

    private static void PopupComfirmingPermission(Action onYes, Action onNo) =>
        CommonPopupController.Ask(
            AgeVerificationTitle, "必ずお父さんお母さんの\nおゆるしをもらってください。\nおゆるしはもらいましたか？", "はい", onYes, onRefused: onNo);

    private void PopupDisallowed() =>
        MessageDialogController.Create(new MessageDialogParameter(AgeVerificationTitle, "必ずお父さんお母さんのおゆるしをもらってから\n購入してください。")
        {
            onPushOkBtn = () => ClosePopup(notifyParent: false),
        });
}
