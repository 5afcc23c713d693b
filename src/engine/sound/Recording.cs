using NVorbis;

namespace Orvane.Engine;

/// <summary>Decoded samples. One thread fills them in while another plays what is there already.</summary>
internal sealed class Recording(int frames)
{
    private const int FramesAtOnce = 2048;

    private readonly short[] _samples = new short[frames * 2];
    private volatile int _decoded;

    /// <summary>All samples that there will be, left and right in turn.</summary>
    public int Length => _samples.Length;

    /// <summary>Those that can be played.</summary>
    public ReadOnlySpan<short> Decoded => _samples.AsSpan(0, _decoded);

    public void Decode(byte[] encoded)
    {
        using var reader = new VorbisReader(new MemoryStream(encoded, writable: false));
        var buffer = new float[FramesAtOnce * 2];
        try
        {
            // The reader may hand out more than the file says it holds.
            while (_decoded < _samples.Length && reader.ReadSamples(buffer, 0, Math.Min(buffer.Length, _samples.Length - _decoded)) is > 0 and var count)
            {
                var target = _samples.AsSpan(_decoded, count);
                for (var i = 0; i < count; i++)
                    target[i] = (short)MathF.Round(Math.Clamp(buffer[i], -1, 1) * short.MaxValue);
                _decoded += count;
            }
        }
        finally
        {
            // Who plays a damaged file hears silence where it breaks off, and comes to its end.
            _decoded = _samples.Length;
        }
    }
}
