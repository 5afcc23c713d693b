using System.Collections.Concurrent;

namespace Orvane.Engine;

/// <summary>Mixes a game's voices on the audio thread. A limiter lowers the gain before the sum would clip.</summary>
public sealed class Mixer
{
    private const int BlockLength = 512;
    private const float Ceiling = 0.97f;

    // Gain regained per block: from 0 to 1 in about a second.
    private const float Recovery = 0.006f;

    private readonly ConcurrentQueue<Voice> _arrived = [];
    private readonly List<Voice> _voices = [];
    private float[] _ready = new float[BlockLength];
    private float[] _coming = new float[BlockLength];
    private int _read = BlockLength;
    private float _volume = 1;
    private float _gain = 1;
    private float _gainForComing = 1;
    private volatile float _wantedVolume = 1;

    internal float Volume
    {
        set => _wantedVolume = value;
    }

    /// <summary>Fills the buffer with the next interleaved stereo samples at <see cref="AudioClip.Rate"/>.</summary>
    public void Mix(Span<float> buffer)
    {
        while (!buffer.IsEmpty)
        {
            if (_read == BlockLength)
                Prepare();
            var count = Math.Min(buffer.Length, BlockLength - _read);
            _ready.AsSpan(_read, count).CopyTo(buffer);
            _read += count;
            buffer = buffer[count..];
        }
    }

    internal void Add(Voice voice) => _arrived.Enqueue(voice);

    /// <summary>Mixes one block ahead, so that the limiter can lower the gain before a peak instead of at it.</summary>
    private void Prepare()
    {
        (_ready, _coming) = (_coming, _ready);
        var allowed = _gainForComing;
        Fill(_coming);
        _gainForComing = MathF.Min(1, Ceiling / MathF.Max(Peak(_coming), 1e-6f));

        var end = MathF.Min(MathF.Min(allowed, _gainForComing), _gain + Recovery);
        Scale(_ready, _gain, end);
        _gain = end;
        _read = 0;
    }

    private void Fill(Span<float> block)
    {
        while (_arrived.TryDequeue(out var voice))
            _voices.Add(voice);
        block.Clear();
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            if (!_voices[i].AddTo(block))
                _voices.RemoveAt(i);
        }
        var volume = _wantedVolume;
        Scale(block, _volume, volume);
        _volume = volume;
    }

    private static float Peak(ReadOnlySpan<float> block)
    {
        var peak = 0f;
        foreach (var sample in block)
            peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }

    private static void Scale(Span<float> block, float from, float to)
    {
        if (from == 1 && to == 1)
            return;
        var step = (to - from) / (block.Length / 2);
        for (var i = 0; i < block.Length; i += 2)
        {
            from += step;
            block[i] *= from;
            block[i + 1] *= from;
        }
    }
}
