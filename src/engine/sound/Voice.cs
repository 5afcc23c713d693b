namespace Orvane.Engine;

/// <summary>
/// One sound on its way to the device. The game says what it wants, the device's thread reads it; each change of loudness takes a
/// block, so that nothing clicks.
/// </summary>
internal sealed class Voice(Recording recording, float volume, bool isLooped)
{
    private int _position;
    private float _gain = volume;

    public volatile float Volume = volume;
    public volatile bool IsLooped = isLooped;
    public volatile bool IsPaused;
    public volatile bool IsStopped;

    /// <summary>Adds the next samples to the block. False when there will be no more.</summary>
    public bool AddTo(Span<float> block)
    {
        var isResting = IsStopped || IsPaused;
        if (isResting && _gain == 0)
            return !IsStopped;

        var step = ((isResting ? 0 : Volume) - _gain) / (block.Length / 2);
        var samples = recording.Decoded;
        for (var i = 0; i < block.Length; i += 2)
        {
            _gain += step;
            if (_position == recording.Length && IsLooped)
                _position = 0;
            if (_position + 1 >= samples.Length)
                break;
            block[i] += samples[_position++] * _gain / short.MaxValue;
            block[i + 1] += samples[_position++] * _gain / short.MaxValue;
        }
        _gain = isResting ? 0 : Volume;
        return _position < recording.Length || IsLooped && recording.Length > 0;
    }
}
