using System.Numerics;

namespace Orvane.Engine;

/// <summary>One of the shakes that an object goes through. Its offset is redrawn as time passes.</summary>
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
