/*
 * Supplies the multiplayer version from a data asset, or DefaultVersion when the asset or its
 * version is null.
 */
using Orvane.Assets;

namespace Orvane.Netplays;

/// <summary>Settings of the real-time rooms.</summary>
public sealed class NetplayConfig : DataAsset
{
    public const string DefaultVersion = "1.0";

    public string version = "";

    public static string GetVersion() => Asset.Load<NetplayConfig>("NetplayConfig.asset")?.version ?? DefaultVersion;
}
