namespace Orvane.Commons;

/// <summary>Stands behind the doors of screens that are not built yet. Each opens by itself as soon as its template exists.</summary>
public static class StillToCome
{
    /// <summary>Opens a screen in place of the present one.</summary>
    public static void Open(
        string screen, ControllerParameter? parameter = null, TransitionCallback? completed = null, TransitionCallback? failed = null)
    {
        if (!IsTold(screen))
            Frameworks.Controller.Create(screen, parameter, completed, failed);
    }

    /// <summary>Opens a popup.</summary>
    public static void OpenPopup(string popup, ControllerParameter? parameter = null)
    {
        if (!IsTold(popup))
            PopupController.Create(popup, parameter);
    }

    /// <summary>Whether the player has been told that it will come later.</summary>
    public static bool IsTold(string template)
    {
        if (PrefabController.ExistsResourcePrefab(template) || Asset.Contains(PrefabController.GetPrefabAssetName(template)))
            return false;
        Tell();
        return true;
    }

    public static void Tell() => DialogHelper.CreateDialog("準備中", "ここはまだ、おひるね中です。\n目をさますまで、お待ちください。");
}
