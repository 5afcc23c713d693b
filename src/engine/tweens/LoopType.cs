namespace Orvane.Engine;

/// <summary>What follows the end of a round. Only what does not loop ever ends.</summary>
public enum LoopType
{
    None,
    Loop,
    PingPong,
}
