using NVorbis;

namespace Orvane.Engine;

/// <summary>Decoded samples. One thread decodes while another plays the part that is ready.</summary>
internal sealed class DecodedAudio(int frames)
{
    private const int FramesAtOnce = 2048;

    private readonly short[] _samples = new short[frames * 2];
    private volatile int _decoded;

    /// <summary>The total number of interleaved stereo samples.</summary>
    public int Length => _samples.Length;

    /// <summary>The samples decoded so far.</summary>
    public ReadOnlySpan<short> Decoded => _samples.AsSpan(0, _decoded);

    public void Decode(byte[] encoded)
    {
        using var reader = new VorbisReader(new MemoryStream(encoded, writable: false));
        var buffer = new float[FramesAtOnce * 2];
        try
        {
            // The reader may return more samples than the file's header declares.
            while (_decoded < _samples.Length
                && reader.ReadSamples(buffer, 0, Math.Min(buffer.Length, _samples.Length - _decoded)) is > 0 and var count)
            {
                var target = _samples.AsSpan(_decoded, count);
                for (var i = 0; i < count; i++)
                    target[i] = (short)MathF.Round(Math.Clamp(buffer[i], -1, 1) * short.MaxValue);
                _decoded += count;
            }
        }
        finally
        {
            // The rest of a damaged file plays as silence, so that playback still ends.
            _decoded = _samples.Length;
        }
    }
}
