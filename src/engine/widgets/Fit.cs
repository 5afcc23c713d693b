namespace Orvane.Engine;

/// <summary>The axes along which a rectangle takes the size of its content.</summary>
public enum Fit
{
    None,
    Width,
    Height,
    Both,
}
