namespace Orvane.Assets;

/// <summary>A reference to something that can be loaded. It keeps the name only; the thing itself comes at the first use.</summary>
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
