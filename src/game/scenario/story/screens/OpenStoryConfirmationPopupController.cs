namespace Orvane;

/// <summary>Asks before a story is opened. It requires an <see cref="OpenStoryConfirmationPopupParameter"/>.</summary>
public sealed class OpenStoryConfirmationPopupController : PopupController
{
    public static string PrefabName => "OpenStoryConfirmationPopup";
}
