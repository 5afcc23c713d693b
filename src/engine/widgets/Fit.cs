namespace Orvane.Engine;

/// <summary>Along which axes a rectangle takes the size of what it holds.</summary>
public enum Fit
{
    None,
    Width,
    Height,
    Both,
}
