namespace Orvane.Engine;

/// <summary>
/// One playing sound. The game thread sets its fields and the audio thread reads them. Volume changes are ramped over one block
/// to avoid clicks.
/// </summary>
/// <param name="start">The index of the first sample to play.</param>
internal sealed class Voice(DecodedAudio recording, float volume, bool isLooped, int start = 0)
{
    private int _position = start;

    // Effects begin at full volume, to keep their attack. A loop's first sample continues its last one, so it would begin with a click.
    private float _gain = isLooped || start > 0 ? 0 : volume;

    public volatile float Volume = volume;
    public volatile bool IsLooped = isLooped;
    public volatile bool IsPaused;
    public volatile bool IsStopped;

    /// <summary>Adds the next samples to the block. Returns false once the voice has finished.</summary>
    public bool AddTo(Span<float> block)
    {
        // A clip that is restarted several times in one frame would begin with as many clicks.
        if (IsStopped && _position == 0)
            return false;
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
