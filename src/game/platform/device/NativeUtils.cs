namespace Orvane;

/// <summary>Questions about the device that other games and services care for.</summary>
public static class NativeUtils
{
    /// <summary>Stands where phones have an id for advertising: the installation's own.</summary>
    public static string AdvertisingId => SystemInfo.DeviceUniqueIdentifier;

    /// <summary>Whether an app of another maker is on this device. On a desktop there are none.</summary>
    public static bool CheckInstalled(string packageName) => CheckInstalledPackage(packageName);

    /// <inheritdoc cref="CheckInstalled"/>
    public static bool CheckInstalledPackage(string packageName) => false;
}
