namespace Orvane.Assets;

/// <summary>A queued asset request. It succeeds, fails and is retried as a whole.</summary>
internal sealed record BundleRequest(string ReferenceId, Action? Completed, bool DontShowLoading)
{
    public List<RequestingAsset> Assets { get; init; } = [];

    /// <summary>Whether the game may restart with a newer asset version instead.</summary>
    public bool CanUpdate { get; set; }

    /// <summary>Whether this is a retry.</summary>
    public bool HasFailed { get; set; }
}

internal sealed record RequestingAsset(string AssetName, Asset.DependencyMode DependencyMode, Type[]? DependencyTypes);
