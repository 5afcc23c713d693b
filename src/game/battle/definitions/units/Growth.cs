namespace Orvane;

/// <summary>How values grow from the first level to the last one.</summary>
internal static class Growth
{
    public static int At(int min, int max, int level, int maxLevel) => RoundUp(At((float)min, max, level, maxLevel));

    /// <summary>Interpolates linearly by level. Returns <paramref name="min"/> when there is only one level.</summary>
    public static float At(float min, float max, int level, int maxLevel)
    {
        var fraction = maxLevel > 1 ? (level - 1f) / (maxLevel - 1) : 0;
        return min + (max - min) * Math.Clamp(fraction, 0, 1);
    }

    public static int RoundUp(float value) => (int)MathF.Ceiling(value);

    /// <summary>Adds a bonus: relative when the value is below 1 (0.2 = +20%), absolute otherwise.</summary>
    public static float AddBonus(float baseValue, float value) => value < 1 ? (value + 1) * baseValue : baseValue + value;

    /// <inheritdoc cref="AddBonus(float, float)"/>
    public static int AddBonus(int baseValue, float value) => value < 1 ? RoundUp((value + 1) * baseValue) : baseValue + RoundUp(value);

    public static int Times(int value, float factor) => (int)MathF.Floor(value * factor);
}
