namespace Orvane.Commons;

/// <summary>Opens a screen by name, or shows a "not available yet" dialog if its template does not exist.</summary>
public static class StillToCome
{
    /// <summary>Replaces the current screen.</summary>
    public static void Open(
        string screen, ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        if (!NotifyIfMissing(screen))
            Frameworks.Controller.Create(screen, parameter, completed, failed);
    }

    /// <summary>Opens a popup.</summary>
    public static void OpenPopup(string popup, ControllerParameter? parameter = null)
    {
        if (!NotifyIfMissing(popup))
            PopupController.Create(popup, parameter);
    }

    /// <summary>Shows the dialog and returns true if the template does not exist.</summary>
    public static bool NotifyIfMissing(string template)
    {
        if (PrefabController.ExistsResourcePrefab(template) || Asset.Contains(PrefabController.GetPrefabAssetName(template)))
            return false;
        ShowNotice();
        return true;
    }

    public static void ShowNotice() => DialogHelper.CreateDialog("準備中", "ここはまだ、おひるね中です。\n目をさますまで、お待ちください。");
}
