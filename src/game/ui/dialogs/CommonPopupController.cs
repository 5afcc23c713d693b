using Orvane.CommonPopups;

namespace Orvane;

/// <summary>A confirmation dialog with two or three buttons.</summary>
public sealed class CommonPopupController : PopupController
{
    public static string PrefabName => "CommonPopup";

    public override bool IsLocalPrefab => true;
    public override bool IsVisibleBanned() => true;

    public override bool IsIrreversible(GameObject? widget) =>
        widget is not null && widget == GetRootObject<CommonPopup>()?.IrreversibleButton;

    /// <summary>Asks a question. The confirming button is the right one; the back key presses the left one.</summary>
    public static void Ask(
        string title, string message, string yes, Action action, string no = "いいえ", Action? onRefused = null,
        ButtonType type = ButtonType.OkIcon) =>
        Create<CommonPopupController>(new CommonPopupParameter
        {
            title = title,
            message = message,
            FirstButtonText = no,
            onPushFirstButton = onRefused,
            SecondButtonText = yes,
            SecondButtonType = type,
            onPushSecondButton = action,
        });

    /// <summary>Runs an action that opens an address. Asks first if the address leads outside the game.</summary>
    public static void AskToLeave(
        string? address, string title, string message, string yes, Action action, string no = "いいえ", Action? onRefused = null)
    {
        if (AddressOpener.IsOwn(address))
            action();
        else
            Ask(title, message, yes, action, no, onRefused);
    }

    public override void OnWillAppear(ref ControllerParameter? parameter, Completion completion)
    {
        ScenarioPlayer.Instance?.Disable();
        base.OnWillAppear(ref parameter, completion);
    }

    public override void OnDisappear()
    {
        ScenarioPlayer.Instance?.Enable();
        base.OnDisappear();
    }

    /// <summary>Presses the first button or just closes, unless the dialog blocks the back key.</summary>
    public override void OnBackKey()
    {
        if (GetRootObject<CommonPopup>() is not { } view || view.IsBlockBackKey())
            return;
        if (parameter is CommonPopupParameter { BackKeyOnlyCloses: true })
            view.ClosePopup(notifyParent: false);
        else
            view.OnPressNoBtn();
    }
}
