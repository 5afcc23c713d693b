namespace Orvane.Assets;

/// <summary>What somebody has asked for: it is carried out as a whole, and again as a whole when it fails.</summary>
internal sealed record BundleRequest(string ReferenceId, Action? Completed, bool DontShowLoading)
{
    public List<RequestingAsset> Assets { get; init; } = [];

    /// <summary>Whether a newer version may be taken over instead.</summary>
    public bool CanUpdate { get; set; }
}

internal sealed record RequestingAsset(string AssetName, Asset.DependencyMode DependencyMode, Type[]? DependencyTypes);
