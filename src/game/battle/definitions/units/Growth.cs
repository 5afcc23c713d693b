namespace Orvane;

/// <summary>How values grow from the first level to the last one.</summary>
internal static class Growth
{
    public static int At(int min, int max, int level, int maxLevel) => Up(At((float)min, max, level, maxLevel));

    /// <summary>Interpolates linearly by level. Returns <paramref name="min"/> when there is only one level.</summary>
    public static float At(float min, float max, int level, int maxLevel)
    {
        var share = maxLevel > 1 ? (level - 1f) / (maxLevel - 1) : 0;
        return min + (max - min) * Math.Clamp(share, 0, 1);
    }

    public static int Up(float value) => (int)MathF.Ceiling(value);

    /// <summary>Adds a bonus: relative when the value is below 1 (0.2 = +20%), absolute otherwise.</summary>
    public static float More(float of, float value) => value < 1 ? (value + 1) * of : of + value;

    /// <inheritdoc cref="More(float, float)"/>
    public static int More(int of, float value) => value < 1 ? Up((value + 1) * of) : of + Up(value);

    public static int Times(int value, float factor) => (int)MathF.Floor(value * factor);
}
