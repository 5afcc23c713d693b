namespace Tessel;

/// <summary>Settings of the application framework.</summary>
public static class TslConfig
{
    /// <summary>Base URL of the framework's own asset bundles. Empty, because it has none.</summary>
    public static string AssetBundleBaseURL => "";
}
