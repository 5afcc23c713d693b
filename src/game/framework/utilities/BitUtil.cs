using System.Numerics;

namespace Orvane;

public static class BitUtil
{
    public static int Count32bit(uint bits) => BitOperations.PopCount(bits);

    /// <summary>The index of the highest set bit; -1 for none.</summary>
    public static int MSB32bit(uint bits) => 31 - BitOperations.LeadingZeroCount(bits);

    /// <summary>The index of the lowest set bit; -1 for none.</summary>
    public static int LSB32bit(uint bits) => bits == 0 ? -1 : BitOperations.TrailingZeroCount(bits);
}
