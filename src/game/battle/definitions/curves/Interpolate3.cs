using System.Numerics;

namespace Orvane;

/// <summary>A way through places at given times. It rests at each of them for a moment.</summary>
public sealed class Interpolate3
{
    private readonly SortedList<float, Vector3> _keys = [];

    public float TimeLength => _keys.GetKeyAtIndex(_keys.Count - 1);

    public void Add(float time, Vector3 position) => _keys[time] = position;

    /// <summary>Before the first place it is there, after the last one too.</summary>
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
