namespace Orvane;

/// <summary>The news. With a <see cref="PagePopupParameter"/> it shows any other page.</summary>
public sealed class InformationPopupController : PopupController
{
    public static string PrefabName => ScreenNames.InformationPopup;

    public override void OnBackKey()
    {
        SoundFXHelper.Play("TapBack");
        GetRootObject<Informations.InformationPopup>()?.GoBack();
    }
}
