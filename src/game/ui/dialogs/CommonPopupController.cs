using Orvane.CommonPopups;

namespace Orvane;

/// <summary>A confirmation dialog with two or three buttons.</summary>
public sealed class CommonPopupController : PopupController
{
    public static string PrefabName => "CommonPopup";

    public override bool IsLocalPrefab => true;
    public override bool IsVisibleBanned() => true;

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

    /// <summary>Presses the cancelling button, unless the dialog blocks the back key.</summary>
    public override void OnBackKey()
    {
        if (GetRootObject<CommonPopup>() is not { } view || view.IsBlockBackKey())
            return;
        if (parameter is CommonPopupParameter { IsSecondButtonCancel: true })
            view.OnPressYesBtn();
        else
            view.OnPressNoBtn();
    }
}
