namespace Orvane.Engine;

/// <summary>What a tween does at the end of a cycle. A looping tween never ends.</summary>
public enum LoopType
{
    None,
    Loop,
    PingPong,
}
