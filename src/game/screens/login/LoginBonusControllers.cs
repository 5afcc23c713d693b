/*
 * Prepares the login popups before they are shown. The sheet popups share LoginSheetController,
 * which queues the rewards and the stamp and guards the back key, so their parameter must be a
 * LoginSheetParameter. Subclasses queue their extra assets first and then call the base. The
 * special bonus has presents instead of a sheet, so its controller derives directly from
 * PopupController.
 */
using Orvane.LoginBonuses;

namespace Orvane;

/// <summary>Base class of the popups that stamp a login sheet.</summary>
public abstract class LoginSheetController : PopupController
{
    public override bool IsTappedThrough => true;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var sheet = (LoginSheetParameter)parameter!;
        // Append adds nextBonus even when it is null, hence the null check in the loop.
        foreach (var bonus in sheet.loginBonuses.Append(sheet.nextBonus))
            bonus?.AddAssetToRequest(Asset.DependencyMode.None);
        LoginBonusStampEffect.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }

    public override void OnBackKey()
    {
        // The back key works only when the view exists and is not waiting for a tap. If no view is
        // found, the pattern fails and the key is ignored too.
        if (GetRootObject<LoginSheetPopup>() is { isWaitingTap: false })
            base.OnBackKey();
    }
}

/// <summary>
/// Adds the login music and the guide's flipbook, which LoginBonusPopup plays.
/// </summary>
public sealed class LoginBonusPopupController : LoginSheetController
{
    public static string PrefabName => "LoginBonusPopup";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        MusicHelper.AddLoginBonusToRequest();
        FlipbookReference.DrRezo.AddAssetToRequest();
        base.OnRequestAssets(parameter, completion);
    }
}

public sealed class LimitedLoginBonusPopupController : LoginSheetController
{
    public static string PrefabName => "LimitedLoginBonusPopup";
}

public sealed class StartDashLoginBonusPopupController : LoginSheetController
{
    public static string PrefabName => "StartDashLoginBonusPopup";

    public override void OnWillCloseOverlappedPopup(Completion completion)
    {
        // Turns on the close button once a popup on top is closing; skipped if the view does not
        // exist.
        GetRootObject<LoginSheetPopup>()?.ActiveCloseBtn();
        base.OnWillCloseOverlappedPopup(completion);
    }
}

public sealed class SpecialLoginBonusPopupController : PopupController
{
    public static string PrefabName => "SpecialLoginBonusPopup";

    public override bool IsTappedThrough => true;

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var bonus = ((SpecialLoginBonusParamator)parameter!).loginBonus;
        bonus.AddAssetToRequest();
        // The presents are queued by type and id through ContentManager, in addition to the assets
        // of the bonus itself.
        foreach (var present in bonus.Presents)
            ContentManager.AddAssetToRequest(present.formType, present.formId, Asset.DependencyMode.None);
        base.OnRequestAssets(parameter, completion);
    }
}
