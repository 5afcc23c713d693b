namespace Orvane;

/// <summary>Base class for a section of a large view.</summary>
public abstract class SubRootObject<R>(R root)
    where R : RootObject
{
    protected readonly R root = root;

    public virtual void WillAppear() { }
    public virtual void Appear() { }
}
