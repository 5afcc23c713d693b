using System.Numerics;

namespace Orvane;

/// <summary>A path through timed positions that eases in and out at each of them.</summary>
public sealed class Interpolate3
{
    private readonly SortedList<float, Vector3> _keys = [];

    public float TimeLength => _keys.GetKeyAtIndex(_keys.Count - 1);

    public void Add(float time, Vector3 position) => _keys[time] = position;

    /// <summary>The position at time <paramref name="t"/>, clamped to the first and last key.</summary>
    public Vector3 Evaluate(float t)
    {
        var next = _keys.Keys.TakeWhile(time => time <= t).Count();
        if (next == 0)
            return _keys.GetValueAtIndex(0);
        if (next == _keys.Count)
            return _keys.GetValueAtIndex(next - 1);
        var (from, to) = (_keys.GetKeyAtIndex(next - 1), _keys.GetKeyAtIndex(next));
        var share = (t - from) / (to - from);
        return Vector3.Lerp(_keys.GetValueAtIndex(next - 1), _keys.GetValueAtIndex(next), share * share * (3 - 2 * share));
    }
}
