namespace Tessel;

public static class AppMetaInfoUtil
{
    /// <summary>The version of the program that the player has installed.</summary>
    public static string GetBundleVersion() => Orvane.ClientConfig.Version;
}
