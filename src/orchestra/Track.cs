namespace Orvane.Orchestra;

/// <summary>Stereo samples. In a looping track, samples past the end wrap to the start, so that it repeats seamlessly.</summary>
internal sealed class Track(int length, bool isLoop)
{
    public const int Rate = 44100;

    private const float ClipThreshold = 0.6f;
    private const float ClipRange = 0.29f;

    public float[] Left { get; private set; } = new float[length];
    public float[] Right { get; private set; } = new float[length];
    public int Length => Left.Length;
    public bool IsLoop => isLoop;

    /// <summary>Mixes in mono samples at an offset, with a gain for each channel.</summary>
    public void Add(int at, ReadOnlySpan<double> samples, double left, double right)
    {
        if (isLoop)
            at = (at % Length + Length) % Length;
        foreach (var sample in samples)
        {
            if ((uint)at < (uint)Length)
            {
                Left[at] += (float)(sample * left);
                Right[at] += (float)(sample * right);
            }
            at++;
            if (at == Length && isLoop)
                at = 0;
        }
    }

    public void Add(Track other, double gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] += (float)(other.Left[i] * gain);
            Right[i] += (float)(other.Right[i] * gain);
        }
    }

    public void Scale(double gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] = (float)(Left[i] * gain);
            Right[i] = (float)(Right[i] * gain);
        }
    }

    /// <summary>Scales the track to the wanted loudness and soft-clips the peaks.</summary>
    public void Normalize(double loudness, double wanted)
    {
        Scale(Math.Pow(10, (wanted - loudness) / 20));
        foreach (var side in (float[][])[Left, Right])
        {
            for (var i = 0; i < side.Length; i++)
            {
                var level = MathF.Abs(side[i]);
                if (level > ClipThreshold)
                    side[i] = MathF.Sign(side[i]) * (ClipThreshold + ClipRange * MathF.Tanh((level - ClipThreshold) / ClipRange));
            }
        }
    }

    public void FadeOut(double seconds)
    {
        var count = Math.Min(Length, (int)(seconds * Rate));
        for (var i = 0; i < count; i++)
        {
            var gain = MathF.Pow(MathF.Sin(MathF.PI / 2 * i / count), 2);
            Left[Length - 1 - i] *= gain;
            Right[Length - 1 - i] *= gain;
        }
    }

    public void Cut(int length) => (Left, Right) = (Resized(Left, length), Resized(Right, length));

    /// <summary>The position where the sound has fallen 60 dB below its peak, plus a short margin for the fade.</summary>
    public int FindEnd()
    {
        var peak = 0f;
        for (var i = 0; i < Length; i++)
            peak = MathF.Max(peak, Level(i));
        var end = Length - 1;
        while (end > 0 && Level(end) < peak / 1000)
            end--;
        return Math.Min(Length, end + Rate / 50);
    }

    private float Level(int i) => MathF.Max(MathF.Abs(Left[i]), MathF.Abs(Right[i]));

    private static float[] Resized(float[] side, int length)
    {
        Array.Resize(ref side, length);
        return side;
    }
}
