using System.Globalization;

namespace Orvane;

// Device and debug settings. Those kept in the preferences survive a reset of the player's data.
public sealed partial class GameData
{
    private const string VersionKey = "Version";

    // The values of the integer preferences.
    private const int NoVisited = 0;
    private const int Visited = 1;
    private const int Disable = 0;
    private const int Enable = 1;

    public PanelStatus panelStatus;

    private float _unitSizeRate = 1;
    private float _enemySizeRate = 1;

    public enum Version
    {
        Prototype = 0,
        Release = 1,
    }

    public enum PrefsSubKey
    {
        FirstFollowPopupEnable = 0,
        SetVisited = 1,
    }

    /// <summary>Debug setting: the scale of the player's units in battle.</summary>
    public float UnitSizeRate
    {
        get => _unitSizeRate;
        set => _unitSizeRate = Math.Max(0.1f, value);
    }

    /// <summary>Debug setting: the scale of enemies in battle.</summary>
    public float EnemySizeRate
    {
        get => _enemySizeRate;
        set => _enemySizeRate = Math.Max(0.1f, value);
    }

    /// <summary>Debug setting: skills are fired from the unit panel.</summary>
    public bool CanUseSkillByDuverePanel { get; set; } = true;

    /// <summary>Debug setting: test battles use the player's deck.</summary>
    public bool IsUseUserDeck { get; set; }

    /// <summary>Debug setting, reserved. Nothing reads it.</summary>
    public bool DisableWorkerCat { get; set; }

    /// <summary>Debug setting: units have a cooldown between launches.</summary>
    public bool EnableCoolTime { get; set; } = true;

    /// <summary>Debug setting: the number of launches per unit is limited.</summary>
    public bool EnableSpawnLimited { get; set; }

    public bool IsPrototype => GetVersion() == Version.Prototype;
    public bool IsRelease => GetVersion() == Version.Release;

    /// <summary>Whether the popup that explains following has yet to be shown. Stored on the device.</summary>
    public bool FirstFollowPopupEnable
    {
        get => _firstViewEnable && Game.Current.Preferences.GetInt(GetPrefsSubKey(PrefsSubKey.FirstFollowPopupEnable), Enable) == Enable;
        set => Game.Current.Preferences.Set(GetPrefsSubKey(PrefsSubKey.FirstFollowPopupEnable), value ? Enable : Disable);
    }

    public void SetNextPanelStatus() => panelStatus = panelStatus == PanelStatus.Page3 ? PanelStatus.Page1 : panelStatus + 1;

    public void SetVersion(Version version) => Game.Current.Preferences.Set(VersionKey, version.ToString());

    public Version GetVersion() =>
        Enum.TryParse(Game.Current.Preferences.GetText(VersionKey), out Version version) ? version : Version.Release;

    /// <summary>Marks a screen as visited.</summary>
    /// <returns>True on the first visit, when the screen should show its introduction.</returns>
    public bool SetVisited(string screenName)
    {
        var key = GetPrefsSubKey(PrefsSubKey.SetVisited, screenName);
        if (!_firstViewEnable || Game.Current.Preferences.GetInt(key) != NoVisited)
            return false;
        Game.Current.Preferences.Set(key, Visited);
        return true;
    }

    public static string GetPrefsSubKey(PrefsSubKey subKey, params string[] options) =>
        string.Join('.', [SaveKey, ((int)subKey).ToString(CultureInfo.InvariantCulture), .. options]);
}
