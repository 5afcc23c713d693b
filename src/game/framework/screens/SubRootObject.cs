namespace Orvane;

/// <summary>A part of a large view, in a class of its own.</summary>
public abstract class SubRootObject<R>(R root)
    where R : RootObject
{
    protected readonly R root = root;

    public virtual void WillAppear() { }
    public virtual void Appear() { }
}
