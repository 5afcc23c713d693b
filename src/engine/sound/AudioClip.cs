using System.Buffers.Binary;

namespace Orvane.Engine;

/// <summary>A piece of music, a voice line or a sound effect. It is decoded when it is first played on an audio device.</summary>
public sealed class AudioClip : IDestroyable, IDisposable
{
    /// <summary>Stereo frames per second.</summary>
    public const int Rate = 44100;

    // Longer clips are not cached once decoded: they take much memory and are rarely replayed soon.
    private const double MaxCachedSeconds = 6;

    private readonly byte[] _encoded;
    private readonly int _frames;
    private DecodedAudio? _samples;

    internal AudioClip(string name, byte[] encoded)
    {
        Name = name;
        _encoded = encoded;
        _frames = CountFrames(encoded);
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public double Length => (double)_frames / Rate;
    public bool IsDestroyed { get; private set; }

    public void Dispose()
    {
        IsDestroyed = true;
        _samples = null;
    }

    /// <summary>The decoded samples. Decoding runs in the background, and playback can start before it finishes.</summary>
    internal DecodedAudio GetSamples(Game game)
    {
        if (_samples is { } kept)
            return kept;
        var recording = new DecodedAudio(_frames);
        game.Jobs.Run(
            () =>
            {
                recording.Decode(_encoded);
                return recording;
            },
            (_, error) =>
            {
                if (error is not null)
                    game.Log.Error($"The sound \"{Name}\" can't be decoded.", error);
            });
        if (Length <= MaxCachedSeconds)
            _samples = recording;
        return recording;
    }

    /// <summary>Reads the length from the header of the last Ogg page, which is far cheaper than opening a decoder.</summary>
    private static int CountFrames(ReadOnlySpan<byte> file)
    {
        var format = file.IndexOf("\u0001vorbis"u8);
        var page = file.LastIndexOf("OggS"u8);
        if (format < 0 || page < format || file.Length < page + 14)
            throw new InvalidDataException("This is not an Ogg Vorbis file.");
        var channels = file[format + 11];
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file[(format + 12)..]);
        if (channels != 2 || rate != Rate)
            throw new InvalidDataException($"The sound has {channels} channels at {rate} Hz; the game plays 2 at {Rate}.");
        return (int)BinaryPrimitives.ReadInt64LittleEndian(file[(page + 6)..]);
    }
}
