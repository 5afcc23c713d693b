using Orvane.CommonPopups;

namespace Orvane;

/// <summary>The dialog that asks, with two or three buttons.</summary>
public sealed class CommonPopupController : PopupController
{
    public static string PrefabName => "CommonPopup";

    public override bool IsLocalPrefab => true;
    public override bool IsVisibleBanned() => true;

    /// <summary>Answers "no", unless the question wants an answer.</summary>
    public override void OnBackKey()
    {
        if (GetRootObject<CommonPopup>() is { } view && !view.IsBlockBackKey())
            view.OnPressNoBtn();
    }
}
