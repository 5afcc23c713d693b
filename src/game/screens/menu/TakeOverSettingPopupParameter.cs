namespace Orvane.TakeOverSetting;

public sealed class TakeOverSettingPopupParameter : ControllerParameter
{
    /// <summary>The default is a placeholder for development.</summary>
    public string migrationCode = "neko00";
}
