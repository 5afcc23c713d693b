using System.Numerics;

namespace Orvane.Engine;

/// <summary>The keyframes of one channel of one part.</summary>
/// <param name="Part">A name or path below the animator; empty for the animator's own object.</param>
/// <param name="Keys">Sorted by time.</param>
internal sealed record Track(Channel Channel, string Part, Key[] Keys)
{
    /// <summary>The interpolated value at a time.</summary>
    public Vector4 At(double time)
    {
        var index = IndexAt(time);
        if (index < 0)
            return Keys[0].Value;
        var key = Keys[index];
        if (index == Keys.Length - 1)
            return key.Value;
        var next = Keys[index + 1];
        return Vector4.Lerp(key.Value, next.Value, key.Ease.At((float)((time - key.Time) / (next.Time - key.Time))));
    }

    /// <summary>The last key at or before the time, or the first key if none has been reached.</summary>
    public Key LastKeyAt(double time) => Keys[Math.Max(0, IndexAt(time))];

    private int IndexAt(double time)
    {
        var index = Keys.Length - 1;
        while (index >= 0 && Keys[index].Time > time + 1e-9)
            index--;
        return index;
    }
}

/// <param name="Ease">The interpolation towards the next key.</param>
/// <param name="Sprite">The sprite, for the Picture channel.</param>
internal readonly record struct Key(double Time, Vector4 Value, Ease Ease, Sprite? Sprite);
