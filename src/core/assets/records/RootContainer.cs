namespace Orvane.Assets;

/// <summary>A reference to a loadable asset. It stores only the name and loads the asset on first use.</summary>
public abstract class RootContainer
{
    public abstract string GetAssetName();
    public abstract void ClearCache();
}

/// <summary>An ordered list of references.</summary>
public abstract class RootContainers
{
    public abstract RootContainer[] ToArray();
}
