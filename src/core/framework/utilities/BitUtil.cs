using System.Numerics;

namespace Orvane;

public static class BitUtil
{
    public static int Count32bit(uint bits) => BitOperations.PopCount(bits);

    /// <summary>The index of the highest set bit, or -1 if no bit is set.</summary>
    public static int MSB32bit(uint bits) => 31 - BitOperations.LeadingZeroCount(bits);

    /// <summary>The index of the lowest set bit, or -1 if no bit is set.</summary>
    public static int LSB32bit(uint bits) => bits == 0 ? -1 : BitOperations.TrailingZeroCount(bits);
}
