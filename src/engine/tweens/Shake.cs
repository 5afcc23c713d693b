using System.Numerics;

namespace Orvane.Engine;

/// <summary>One shake of an object: a random offset that changes over time and decays to zero.</summary>
internal sealed class Shake(Vector2 size, Random random)
{
    private float _part = -1;

    public Vector2 Offset { get; private set; }

    public void Apply(float part)
    {
        if (part == _part)
            return;
        _part = part;
        Offset = new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1) * size * (1 - part);
    }
}
