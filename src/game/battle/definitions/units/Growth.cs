namespace Orvane;

/// <summary>How values grow from the first level to the last one.</summary>
internal static class Growth
{
    public static int At(int min, int max, int level, int maxLevel) => Up(At((float)min, max, level, maxLevel));

    /// <summary>Whoever has a single level never grows.</summary>
    public static float At(float min, float max, int level, int maxLevel)
    {
        var share = maxLevel > 1 ? (level - 1f) / (maxLevel - 1) : 0;
        return min + (max - min) * Math.Clamp(share, 0, 1);
    }

    /// <summary>The next whole number.</summary>
    public static int Up(float value) => (int)MathF.Ceiling(value);

    public static int Times(int value, float factor) => (int)MathF.Floor(value * factor);
}
