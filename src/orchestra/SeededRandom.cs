namespace Orvane.Orchestra;

/// <summary>A seeded xorshift generator, so that a file always sounds the same.</summary>
internal sealed class SeededRandom(uint seed = SeededRandom.DefaultSeed)
{
    public const uint DefaultSeed = 2463534242;

    private uint _state = seed;

    /// <summary>From -1 to 1.</summary>
    public double Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return _state / 2147483648.0 - 1;
    }
}
