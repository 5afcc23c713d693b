namespace Orvane;

/// <summary>A series of pictures to page through: the rules of an event, or the introduction to a screen.</summary>
public sealed class SpriteImagePopupController : PopupController
{
    public static string PrefabName => "SpriteImagePopup";

    public override void OnBackKey()
    {
        SoundFXHelper.Play("TapBack");
        Finish();
    }

    /// <summary>Closes the popup and calls its completion.</summary>
    public void Finish()
    {
        Close(notifyParent: false);
        (parameter as SpriteImagePopupParameter)?.onCompleted?.Invoke();
    }
}
