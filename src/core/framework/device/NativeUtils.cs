namespace Orvane;

/// <summary>Device queries used by cross-promotions and external services.</summary>
public static class NativeUtils
{
    /// <summary>Desktops have no advertising id, so the installation id is used.</summary>
    public static string AdvertisingId => SystemInfo.DeviceUniqueIdentifier;

    /// <summary>Whether another app is installed. Always false on the desktop.</summary>
    public static bool CheckInstalled(string packageName) => CheckInstalledPackage(packageName);

    /// <inheritdoc cref="CheckInstalled"/>
    public static bool CheckInstalledPackage(string packageName) => false;
}
