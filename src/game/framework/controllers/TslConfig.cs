namespace Tessel;

/// <summary>Settings of the application framework.</summary>
public static class TslConfig
{
    /// <summary>Where the framework's own asset bundles would come from. Nothing is fetched from there.</summary>
    public static string AssetBundleBaseURL => "";
}
